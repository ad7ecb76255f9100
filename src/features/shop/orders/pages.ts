import { forMembers, type PageTable } from '@/kit/route'
import { orderBar, pageOf } from '../pageOf'

export default {
  'packageB/logistics/logistics': {
    title: '物流跟踪',
    component: () => pageOf('mall', import('./CourierPage.vue')),
  },
  'packageC/points-order/logistics': {
    title: '物流跟踪',
    component: () => pageOf('points', import('./CourierPage.vue')),
  },
  ...forMembers({
    'packageB/order/order': {
      title: '我的订单',
      fixed: true,
      component: () => pageOf('mall', import('./OrdersPage.vue')),
    },
    'packageB/order/detail': {
      title: '订单详情',
      ...orderBar,
      component: () => pageOf('mall', import('./OrderPage.vue')),
    },
    'packageB/order/orderReturn': { title: '申请退款', component: () => import('./RefundForm.vue') },
    'packageB/order/returnList': { title: '退款/售后', component: () => import('./RefundList.vue') },
    'packageB/order/returnDetail': {
      title: '退款详情',
      barColor: '#666',
      titleColor: '#fff',
      component: () => pageOf('mall', import('./OrderPage.vue')),
    },
    'packageC/columnsOrder/order': {
      title: '我的订单',
      forBuyers: true,
      fixed: true,
      component: () => pageOf('school', import('./OrdersPage.vue')),
    },
    'packageC/columnsOrder/detail': {
      title: '订单详情',
      forBuyers: true,
      ...orderBar,
      component: () => pageOf('school', import('./OrderPage.vue')),
    },
  }),
} satisfies PageTable
