import type { CouponRecord } from '@/api/mall'
import type { Numeric } from '@/api/records'
import { amountOf } from '@/api/money'
import { isOn } from '@/api/reply'
import { date } from '@/kit/format'

/** Whether the member has taken the coupon already. */
export const isTaken = ({ is_use }: CouponRecord) => isOn(is_use)

export const conditionOf = ({ use_min_price }: CouponRecord) =>
  amountOf(use_min_price) > 0 ? `满${amountOf(use_min_price)}元使用` : '无使用限制'

const day = (text = '') => text.replaceAll('/', '-')

/** When a coupon can be used, in two lines. For a used one: when that was (`usedAt`, in seconds; 0 if nobody knows). */
export function validityOf({ add_time, end_time }: CouponRecord, usedAt?: Numeric): [string, string] {
  if (usedAt === undefined) return [`有效期:${day(add_time)}`, `至${day(end_time)}`]
  return ['', Number(usedAt) ? `使用日期:${date('Y-m-d', Number(usedAt) * 1000)}` : '']
}
