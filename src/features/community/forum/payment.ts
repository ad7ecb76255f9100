import { amountOf } from '@/api/money'
import type { Numeric } from '@/api/records'
import { isOn } from '@/api/reply'
import type { ForumPayStatus } from '@/api/forums'

export interface Price {
  paidIn: 'money' | 'tokens' | 'points'
  amount: Numeric
  /** With its unit. */
  text: string
}

/** What a forum costs. On iOS money pays for nothing that is read in the app: without a price there, it isn't sold. */
export function priceOf(
  status: Omit<ForumPayStatus, 'pay_forum_type'>,
  tokenName: string,
  system: string,
): Price | undefined {
  const { pay_forum_price_type: kind, price = 0, price_ios, integral_name = '' } = status
  if (Number(kind) === 3) return { paidIn: 'points', amount: price, text: price + integral_name }
  if (system === 'ios')
    return price_ios !== undefined && amountOf(price_ios)
      ? { paidIn: 'tokens', amount: price_ios, text: price_ios + tokenName }
      : undefined
  if (Number(kind) === 2) return { paidIn: 'tokens', amount: price, text: price + tokenName }
  return { paidIn: 'money', amount: price, text: `￥${price}` }
}

/** Whoever has paid for a time may pay for another. */
export const mayRenew = ({ is_user, is_no_pay, period_of_validity }: ForumPayStatus) =>
  isOn(is_user) && !isOn(is_no_pay) && period_of_validity !== '永久有效'

const day = (date = '') => date.replaceAll('-', '/')

/** When a forum admits those who pay, if that is limited. */
export const entranceOf = ({
  pay_forum_join_time_begin: from,
  pay_forum_join_time_end: to,
}: ForumPayStatus) => (from ? `${day(from)}-${day(to)}` : '')
