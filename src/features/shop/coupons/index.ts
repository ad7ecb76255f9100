export { default as CouponCard } from './CouponCard.vue'
export { showCoupons, useTakeCoupon } from './useTakeCoupon'
