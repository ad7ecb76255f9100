export { default as GoodsReviews } from './GoodsReviews.vue'
export { default as ReviewSummary } from './ReviewSummary.vue'
