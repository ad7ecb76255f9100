/*
 * Registers the list and the detail page of flash sales, each imported on demand.
 */
import type { PageTable } from '@/kit/route'

export default {
  'packageB/seckill/list': { title: '限时秒杀', component: () => import('./FlashSalesPage.vue') },
  'packageB/seckill/product': {
    title: '秒杀详情',
    ownBar: true,
    component: () => import('./FlashSalePage.vue'),
  },
} satisfies PageTable
