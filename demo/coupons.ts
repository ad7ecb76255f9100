import type { CouponRecord } from '@/api/ebapi'
import { flag } from './call'
import type { Viewer } from './people'
import { type Coupon, coupons, validity } from './seed/coupons'
import { perSite } from './site'

/** By member. Whoever has been here for a while has the first one. */
const taken = perSite(() => new Map<number, Set<number>>())

export function couponsOf({ site, member }: Viewer) {
  const all = taken(site)
  const { uid = 0, level = 0 } = member ?? {}
  const own = all.get(uid) ?? new Set(level > 1 ? [1] : [])
  if (member) all.set(uid, own)
  return own
}

/** Large amounts have a comma. */
const amount = (yuan: number) => yuan.toLocaleString('en', { minimumFractionDigits: 2 })

/** As the shop offers it. */
export function issuedCoupon(viewer: Viewer, { id, title, worth, from }: Coupon): CouponRecord {
  const isTaken = couponsOf(viewer).has(id)
  return {
    id,
    title,
    coupon_price: amount(worth),
    use_min_price: amount(from),
    ...validity,
    is_use: flag(isTaken),
    use_title: isTaken ? '已领取' : '',
  }
}

export const couponById = (id: unknown) => coupons.find(coupon => coupon.id === Number(id))
