export type { Answer } from './answers'
export { default as ProblemView } from './ProblemView.vue'
export { default as StarRating } from './StarRating.vue'
