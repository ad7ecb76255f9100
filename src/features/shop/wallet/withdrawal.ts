import { amountOf } from '@/api/money'
import type { InitConfig } from '@/api/initConfig'

type Limits = Pick<
  InitConfig,
  'withdrawal_min_amount' | 'withdrawal_max_amount' | 'withdrawal_service_charge'
>

/** What a withdrawal costs and brings, in yuan. `problem`: why it can't be made. */
export function withdrawalOf(typed: string, has: number, limits: Limits) {
  const cents = Math.round(amountOf(typed) * 100)
  const fee = Math.round((cents * amountOf(limits.withdrawal_service_charge)) / 100)
  const [least, most] = [amountOf(limits.withdrawal_min_amount), amountOf(limits.withdrawal_max_amount)]
  const problems: [boolean, string][] = [
    [cents <= 0, '请输入提现金额'],
    [cents < least * 100, `单次最低提现${least}元`],
    [most > 0 && cents > most * 100, `单次最高提现${most}元`],
    [cents > Math.round(has * 100), '超出可提现金额'],
    [cents <= fee, '扣除手续费后没有可提现的金额'],
  ]
  return {
    fee: fee / 100,
    actual: Math.max(0, cents - fee) / 100,
    problem: problems.find(([applies]) => applies)?.[1],
  }
}

/** The limits of a withdrawal, in words. 0 means that there is no limit. */
export const limitsText = ({ withdrawal_min_amount: least, withdrawal_max_amount: most }: Limits) =>
  Object.entries({ 最低: amountOf(least), 最高: amountOf(most) })
    .flatMap(([which, limit]) => (limit ? `单次提现${which}限额：${limit}` : []))
    .join('，')

/** Digits and a point, with two decimals at most. */
export const readAmount = (text: string) =>
  /^\d*(\.\d{0,2})?/.exec(text.replace(/[^\d.]/g, '').replace(/^\./, '0.'))?.[0] ?? ''
