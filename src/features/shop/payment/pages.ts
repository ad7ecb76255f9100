import type { PageTable } from '@/kit/route'
import { pageOf } from '../pageOf'

export default {
  'packageB/pay/pay': {
    title: '支付订单',
    ownBar: true,
    barColor: '#f7f8fa',
    component: () => import('./PayPage.vue'),
  },
  'packageB/pay/pay_success': {
    title: '支付成功',
    background: '#fff',
    component: () => import('./SuccessPage.vue'),
  },
  'packageC/points-pay/pay': {
    title: '支付订单',
    component: () => pageOf('points', import('./OldPayPage.vue')),
  },
  'packageC/columnsOrder/pay': {
    title: '支付订单',
    component: () => pageOf('school', import('./OldPayPage.vue')),
  },
} satisfies PageTable
