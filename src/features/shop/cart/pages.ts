export default {
  'packageB/cart/cart': () => import('./CartPage.vue'),
}
