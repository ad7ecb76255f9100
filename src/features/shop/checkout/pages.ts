export default {
  'packageB/order/createOrder': () => import('./MallCheckoutPage.vue'),
}
