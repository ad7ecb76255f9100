import { pageOf } from '../pageOf'

const oldPayPage = () => import('./OldPayPage.vue')

export default {
  'packageB/pay/pay': () => import('./PayPage.vue'),
  'packageB/pay/pay_success': () => import('./SuccessPage.vue'),
  'packageC/points-pay/pay': pageOf('points', oldPayPage),
  'packageC/columnsOrder/pay': pageOf('school', oldPayPage),
}
