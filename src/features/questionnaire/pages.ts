export default {
  'packageB/question/questionnaire': () => import('./FillingPage.vue'),
}
