export { default as ReviewList } from './ReviewList.vue'
export { default as ReviewSummary } from './ReviewSummary.vue'
