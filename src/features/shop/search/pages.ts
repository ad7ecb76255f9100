export default {
  'packageB/category/category': () => import('./CategoryPage.vue'),
  'packageB/search/search': () => import('./ShopSearchPage.vue'),
}
