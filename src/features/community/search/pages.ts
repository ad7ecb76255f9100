export default {
  'packageA/search/search': () => import('./SearchPage.vue'),
  'packageA/search/search-result': () => import('./ResultPage.vue'),
}
