export default {
  'packageB/question/questionnaire': () => import('./FillingPage.vue'),
  'packageB/question/answer': () => import('./ResultsPage.vue'),
}
