/*
 * Builds the same four coupon calls for two shops, the mall and the school. The shop is fixed when
 * the paths are made and handed to each coupon function, so one set of handlers serves both.
 */
import { ok, pageOf, type Paths, refuseInShop } from '../call'
import { issuedCoupons, ownCoupons, takeCoupon, usableCoupons } from '../shop/coupons'

const couponsOf = (group: string, shop: 'mall' | 'school', forOrders: string): Paths => ({
  [`${group}/coupons_api/get_issue_coupon_list`]: call =>
    ok(pageOf(issuedCoupons(call, shop), call.fields, 20)),
  [`${group}/coupons_api/user_get_coupon`]: call => {
    // `takeCoupon` returns the problem, if there is one; a falsy result means success.
    const problem = takeCoupon(call, shop)
    return problem ? refuseInShop(problem) : ok('')
  },
  [`${group}/coupons_api/get_use_coupons`]: call => ok(ownCoupons(call, shop)),
  [`${group}/coupons_api/${forOrders}`]: call =>
    ok(usableCoupons(call, shop, Number(call.fields.totalPrice))),
})

/** Coupons of the mall and of the school. */
export const coupons: Paths = {
  ...couponsOf('ebapi', 'mall', 'get_use_coupon_order'),
  ...couponsOf('columnapi', 'school', 'get_user_coupon_order'),
}
