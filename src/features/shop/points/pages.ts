import { forMembers, type PageTable } from '@/kit/route'
import { orderBar } from '../pageOf'

export default {
  'packageC/points/index': {
    title: '积分商城',
    ownBar: true,
    fixed: true,
    component: () => import('./PointsHome.vue'),
  },
  'packageC/points-goods/detail': {
    title: '商品详情',
    ownBar: true,
    component: () => import('./PointsGoodsPage.vue'),
  },
  ...forMembers({
    'packageC/points/column-list': { title: '商品列表', component: () => import('./PointsColumnPage.vue') },
    'packageC/points/my-points': {
      title: '我的积分',
      fixed: true,
      component: () => import('./MyPoints.vue'),
    },
    'packageC/points-record/index': {
      title: '兑换记录',
      accent: 'var(--blue)',
      component: () => import('./ExchangeRecords.vue'),
    },
    'packageC/points-order/confirm': { title: '确认订单', component: () => import('./PointsCheckout.vue') },
    'packageC/points-order/detail': {
      title: '订单详情',
      ...orderBar,
      accent: 'var(--blue)',
      component: () => import('./PointsOrderPage.vue'),
    },
  }),
} satisfies PageTable
