import type { CouponRecord } from '@/api/mall'
import { type Id, isLost, isOk, isSameId, wordsOf } from '@/api/reply'
import type { MoneyShop } from '@/api/shops'
import { toast } from '@/kit/dialogs'
import { emit, on } from '@/store/events'
import { useStore } from '@/store/root'
import { withSpinner } from '@/ui/withSpinner'
import { singly } from '@/ui/singly'
import { couponShops } from './couponShops'
import { isTaken } from './couponTexts'

/** For pages with coupons to take: shows those as taken that the member takes on another page. */
export const showCoupons = (shop: MoneyShop, coupons: () => CouponRecord[]) =>
  on('couponTaken', taken => {
    if (taken.shop !== shop) return
    for (const coupon of coupons()) if (isSameId(coupon.id, taken.id)) coupon.is_use = 1
  })

/** Takes a coupon for the member; every open page shows that they have it. */
export function useTakeCoupon(shop: MoneyShop) {
  const { take, issued } = couponShops[shop]
  const store = useStore()

  async function isTheirs(id: Id) {
    const reply = await issued({ limit: 50 })
    return isOk(reply) && reply.data.some(coupon => isSameId(coupon.id, id) && isTaken(coupon))
  }
  return singly(
    async ({ id }: CouponRecord) => {
      if (!(await store.checkLogin())) return
      const reply = await withSpinner(take({ couponId: id }))
      // The member may have it although the answer got lost, or because they took it on another phone.
      const hasIt = isOk(reply) || (await isTheirs(id))
      if (hasIt) emit('couponTaken', { shop, id })
      toast(hasIt && (isOk(reply) || isLost(reply)) ? '领取成功' : wordsOf(reply))
    },
    ({ id }) => id,
  )
}
