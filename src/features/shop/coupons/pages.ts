import { pageOf } from '../pageOf'

const centre = () => import('./CouponCentre.vue')
const own = () => import('./OwnCoupons.vue')

export default {
  'packageB/coupon-page/coupon': pageOf('mall', centre),
  'packageB/coupon-page/mycoupon': pageOf('mall', own),
  'packageC/coupon-page/coupon': pageOf('school', centre),
  'packageC/coupon-page/mycoupon': pageOf('school', own),
}
