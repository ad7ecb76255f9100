export { PaymentNotice } from '@/features/shop/payment'
export { PostTipPopup } from '@/features/shop/tip'
export { default as PostFoot } from './PostFoot.vue'
