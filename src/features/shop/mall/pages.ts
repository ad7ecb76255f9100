export default {
  'pages/mix-mall/index/index': () => import('./MallPage.vue'),
}
