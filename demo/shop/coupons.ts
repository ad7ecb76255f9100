import type { CouponRecord } from '@/api/mall'
import { belongingsOf } from '../members/belongings'
import { type Call, flag, loggedIn } from '../call'
import type { Viewer } from '../members/people'
import { type Coupon, coupons, validity } from '../seed/coupons'
import { seconds } from '../time'

type Shop = Coupon['shop']

/** Large amounts have a comma. */
const amount = (yuan: number) => yuan.toLocaleString('en', { minimumFractionDigits: 2 })

const record = (coupon: Coupon) => ({
  id: coupon.id,
  coupon_price: amount(coupon.worth),
  use_min_price: amount(coupon.from),
  ...validity(coupon),
})

/** The coupons that a shop offers. */
export function issuedCoupons({ site, member }: Viewer, shop: Shop): CouponRecord[] {
  const own = member && belongingsOf(site, member).coupons
  return coupons
    .filter(coupon => coupon.shop === shop && !coupon.isOld)
    .map(coupon => ({
      ...record(coupon),
      title: coupon.title,
      is_use: flag(own?.has(coupon.id)),
      use_title: (own?.has(coupon.id) && coupon.taken) || '',
    }))
}

/** Gives the caller a coupon, or says why not. */
export function takeCoupon(call: Call, shop: Shop) {
  const own = belongingsOf(call.site, loggedIn(call)).coupons
  const coupon = coupons.find(({ id }) => id === Number(call.fields.couponId))
  if (coupon?.shop !== shop || coupon.isGone || coupon.isOld) return '优惠券已被领完'
  if (own.has(coupon.id)) return '您已领取过该优惠券'
  own.set(coupon.id, {})
}

/** 0 not used, 1 used, 2 expired. */
const statusOf = ({ valid: [, to] }: Coupon, used?: number) => (used ? 1 : to < 0 ? 2 : 0)

/** All coupons that the caller has taken in a shop. */
export function ownCoupons(call: Call, shop: Shop) {
  const own = belongingsOf(call.site, loggedIn(call)).coupons
  return coupons.flatMap(coupon => {
    const taken = coupon.shop === shop && own.get(coupon.id)
    if (!taken) return []
    const { used } = taken
    const status = statusOf(coupon, used)
    return { ...record(coupon), coupon_title: coupon.title, status, use_time: used ? seconds(used) : 0 }
  })
}

/** The coupons that can be used for an order of so many yuan. */
export const usableCoupons = (call: Call, shop: Shop, total: number) =>
  ownCoupons(call, shop).filter(
    ({ id, status }) => !status && (coupons.find(coupon => coupon.id === id)?.from ?? 0) <= total,
  )

/** Uses a coupon for an order, if it can be used for that. An order that knows its coupon gives it back once closed. */
export function useCoupon(call: Call, shop: Shop, id: unknown, total: number) {
  if (!usableCoupons(call, shop, total).some(coupon => coupon.id === Number(id))) return
  belongingsOf(call.site, loggedIn(call)).coupons.set(Number(id), { used: Date.now() })
  return coupons.find(coupon => coupon.id === Number(id))
}
