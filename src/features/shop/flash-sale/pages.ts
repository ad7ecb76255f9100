export default {
  'packageB/seckill/list': () => import('./FlashSalesPage.vue'),
  'packageB/seckill/product': () => import('./FlashSalePage.vue'),
}
