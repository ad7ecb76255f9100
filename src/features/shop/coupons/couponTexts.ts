import type { CouponRecord, OwnCoupon } from '@/api/mall'
import { amountOf } from '@/api/money'
import { isOn } from '@/api/reply'
import { date } from '@/kit/format'

/** Whether the member has taken the coupon already. */
export const isTaken = ({ is_use }: CouponRecord) => isOn(is_use)

export const conditionOf = ({ use_min_price }: CouponRecord) =>
  amountOf(use_min_price) > 0 ? `满${amountOf(use_min_price)}元使用` : '无使用限制'

const day = (text = '') => text.replaceAll('/', '-')

/** When a coupon can be used, in two lines; for a used one, when that was. */
export function validityOf(coupon: CouponRecord | OwnCoupon): [string, string] {
  const isUsed = 'status' in coupon && Number(coupon.status) === 1
  if (isUsed && !Number(coupon.use_time)) return ['', '']
  return isUsed
    ? ['', `使用日期:${date('Y-m-d', Number(coupon.use_time) * 1000)}`]
    : [`有效期:${day(coupon.add_time)}`, `至${day(coupon.end_time)}`]
}
