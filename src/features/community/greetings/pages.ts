/*
 * Maps two routes to their titles and to page components imported on demand.
 */
import type { PageTable } from '@/kit/route'

export default {
  'packageD/bless/collect': { title: '收集祝福', component: () => import('./WishPage.vue') },
  'packageD/bless/receive': { title: '获得祝福', component: () => import('./CardPage.vue') },
} satisfies PageTable
