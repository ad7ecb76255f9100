export default {
  'packageB/index/infollow/more': () => import('./RecommendedPage.vue'),
}
