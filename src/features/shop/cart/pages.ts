import { forMembers, type PageTable } from '@/kit/route'

export default {
  ...forMembers({
    'packageB/cart/cart': { title: '购物车', component: () => import('./CartList.vue') },
  }),
} satisfies PageTable
