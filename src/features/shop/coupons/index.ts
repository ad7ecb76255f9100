export { default as CouponCard } from './CouponCard.vue'
export { conditionOf } from './couponTexts'
export { showCoupons, useTakeCoupon } from './useTakeCoupon'
