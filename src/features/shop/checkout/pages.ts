export default {
  'packageB/order/createOrder': () => import('./MallCheckout.vue'),
}
