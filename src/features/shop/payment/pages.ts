const oldPayPage = () => import('./OldPayPage.vue')

export default {
  'packageB/pay/pay': () => import('./PayPage.vue'),
  'packageB/pay/pay_success': () => import('./SuccessPage.vue'),
  'packageC/points-pay/pay': oldPayPage,
  'packageC/columnsOrder/pay': oldPayPage,
}
