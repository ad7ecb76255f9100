export { default as ProblemView } from './ProblemView.vue'
