export default {
  'packageB/coupon-page/coupon': () => import('./CouponCentre.vue'),
  'packageB/coupon-page/mycoupon': () => import('./OwnCoupons.vue'),
  'packageC/coupon-page/coupon': () => import('./CouponCentre.vue'),
  'packageC/coupon-page/mycoupon': () => import('./OwnCoupons.vue'),
}
