export default {
  'packageB/question/questionnaire': () => import('./FillingPage.vue'),
  'packageB/question/answer': () => import('./ResultsPage.vue'),
  'packageB/question/answer-list': () => import('./AnswerListPage.vue'),
  'packageB/question/user-answer': () => import('./AnswerPage.vue'),
}
