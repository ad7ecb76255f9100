export { default as GoodsReviews } from './GoodsReviews.vue'
export { default as ReviewList } from './ReviewList.vue'
export { default as ReviewSummary } from './ReviewSummary.vue'
