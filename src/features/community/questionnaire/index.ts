export type { Answer } from './answers'
export { default as ProblemView } from './ProblemView.vue'
