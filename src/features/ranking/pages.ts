export default {
  'packageA/ranking/index': () => import('./RankingPage.vue'),
}
