export default {
  'packageB/order/order': () => import('./OrdersPage.vue'),
  'packageB/order/detail': () => import('./OrderPage.vue'),
  'packageB/order/orderReturn': () => import('./RefundForm.vue'),
  'packageB/order/returnList': () => import('./RefundList.vue'),
  'packageB/order/returnDetail': () => import('./OrderPage.vue'),
  'packageB/logistics/logistics': () => import('./CourierPage.vue'),
  'packageC/points-order/logistics': () => import('./CourierPage.vue'),
  'packageC/columnsOrder/order': () => import('./OrdersPage.vue'),
  'packageC/columnsOrder/detail': () => import('./OrderPage.vue'),
}
