import type { PageTable } from '@/kit/route'

export default {
  'packageB/group/list': { title: '拼团列表', component: () => import('./GroupOffersPage.vue') },
  'packageB/group/detail': {
    title: '拼团详情',
    ownBar: true,
    component: () => import('./GroupOfferPage.vue'),
  },
  'packageB/group/orderDetail': { title: '', component: () => import('./GroupPage.vue') },
} satisfies PageTable
