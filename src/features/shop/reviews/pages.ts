export default {
  'packageB/evaluate/add': () => import('./ReviewPage.vue'),
  'packageC/columnsEvaluate/add': () => import('./ReviewPage.vue'),
  'packageB/evaluate/list': () => import('./ReviewsPage.vue'),
  'packageC/columnsEvaluate/list': () => import('./ReviewsPage.vue'),
}
