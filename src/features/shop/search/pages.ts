export default {
  'packageB/category/category': () => import('./CategoryPage.vue'),
  'packageB/product/list': () => import('./ProductSearch.vue'),
  'packageB/search/search': () => import('./ShopSearchPage.vue'),
}
