import { amountOf } from '@/api/money'
import type { Numeric } from '@/api/records'
import { isOn } from '@/api/reply'
import type { ForumPayStatus } from '@/api/forums'
import { moneyText, sumWithUnit } from '@/ui/texts/moneyText'

export interface Price {
  paidIn: 'money' | 'tokens' | 'points'
  amount: Numeric
  /** The amount with its unit. */
  text: string
}

/** What a forum costs. On iPhones it is paid in tokens; without a price for iPhones it isn't sold there. */
export function forumPrice(
  { pay_forum_price_type, price = 0, price_ios = 0, integral_name }: Omit<ForumPayStatus, 'pay_forum_type'>,
  system: string,
): Price | undefined {
  const kind = Number(pay_forum_price_type)
  if (kind === 3) return { paidIn: 'points', amount: price, text: `${price}${integral_name ?? ''}` }
  const isIos = system === 'ios'
  if (isIos && !amountOf(price_ios)) return
  const inTokens = isIos || kind === 2
  const amount = isIos ? price_ios : price
  return inTokens
    ? { paidIn: 'tokens', amount, text: sumWithUnit(amount, inTokens) }
    : { paidIn: 'money', amount, text: moneyText(amount) }
}

/** Whether the member has paid for a limited time, and so can pay for more. */
export const mayRenew = ({ is_user, is_no_pay, period_of_validity }: ForumPayStatus) =>
  isOn(is_user) && !isOn(is_no_pay) && period_of_validity !== '永久有效'

const day = (date = '') => date.replaceAll('-', '/')

/** When a forum admits those who pay, if that is limited. */
export const entranceOf = ({
  pay_forum_join_time_begin: from,
  pay_forum_join_time_end: to,
}: ForumPayStatus) => (from ? `${day(from)}-${day(to)}` : '')
