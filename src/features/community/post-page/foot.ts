export { PaymentNotice } from '@/features/shop/payment'
export { default as PostFoot } from './PostFoot.vue'
export { PostShare } from '@/features/community/post'
