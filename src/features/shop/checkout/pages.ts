import type { PageTable } from '@/kit/route'

export default {
  'packageB/order/createOrder': {
    title: '确认订单',
    forMembers: true,
    component: () => import('./MallCheckout.vue'),
  },
} satisfies PageTable
