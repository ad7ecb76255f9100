export default {
  'packageB/cart/cart': () => import('./CartList.vue'),
}
