export default {
  'packageC/points/index': () => import('./PointsHome.vue'),
  'packageC/points/column-list': () => import('./PointsColumnPage.vue'),
  'packageC/points/my-points': () => import('./MyPoints.vue'),
  'packageC/points-goods/detail': () => import('./PointsGoodsPage.vue'),
  'packageC/points-record/index': () => import('./ExchangeRecords.vue'),
  'packageC/points-order/confirm': () => import('./PointsCheckout.vue'),
  'packageC/points-order/detail': () => import('./PointsOrderPage.vue'),
}
