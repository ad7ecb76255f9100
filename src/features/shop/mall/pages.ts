export default {
  'packageB/bastList/bastList': () => import('./RecommendedGoods.vue'),
  'pages/mix-mall/index/index': () => import('./MallPage.vue'),
}
