export { default as CouponCard } from './CouponCard.vue'
export { isTaken } from './couponTexts'
export { showCoupons, useTakeCoupon } from './useTakeCoupon'
