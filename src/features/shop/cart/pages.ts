import type { PageTable } from '@/kit/route'

export default {
  'packageB/cart/cart': { title: '购物车', forMembers: true, component: () => import('./CartList.vue') },
} satisfies PageTable
