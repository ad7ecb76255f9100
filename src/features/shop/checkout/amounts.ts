import { amountOf, sumOf } from '@/api/money'
import type { CouponRecord } from '@/api/mall'
import type { Numeric } from '@/api/records'

interface Sums {
  total?: Numeric
  postage?: Numeric
  coupon?: CouponRecord
  /** What points take off. */
  deduction?: Numeric
  /** What a membership takes off, where the total doesn't say so already. */
  discount?: Numeric
}

/** What is left to pay. The back end reckons it anew; an order that costs money costs at least a cent. */
export function amountDue({ total, postage, coupon, deduction, discount }: Sums, least: number) {
  const off = [coupon?.coupon_price, deduction, discount].map(amount => -amountOf(amount))
  return Math.max(least, sumOf(total, Math.max(0, amountOf(postage)), ...off))
}

/** "订单满100立减10元" */
export const couponTip = ({ use_min_price, coupon_price }: CouponRecord) =>
  `订单满${amountOf(use_min_price)}立减${amountOf(coupon_price)}元`
