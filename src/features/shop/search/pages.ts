export default {
  'packageB/category/category': () => import('./CategoryPage.vue'),
  'packageB/search/search': () => import('./SearchPage.vue'),
}
