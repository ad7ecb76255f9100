export default {
  'packageB/product/product': () => import('./ProductPage.vue'),
}
