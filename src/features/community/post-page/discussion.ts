export { CommentLayers } from '@/features/community/comments'
export { default as GuestGuide } from './GuestGuide.vue'
export { default as PostComments } from './PostComments.vue'
