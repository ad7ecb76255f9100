export default {
  'packageB/bastList/bastList': () => import('./RecommendedPage.vue'),
}
