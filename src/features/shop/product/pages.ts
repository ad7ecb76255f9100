import type { PageTable } from '@/kit/route'

export default {
  'packageB/product/product': {
    title: '商品详情',
    ownBar: true,
    component: () => import('./ProductPage.vue'),
  },
} satisfies PageTable
