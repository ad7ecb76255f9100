/*
 * Maps one address to the recommendations, whose page loads on demand.
 */
import type { PageTable } from '@/kit/route'

export default {
  'packageB/index/infollow/more': {
    title: '推荐',
    fixed: true,
    component: () => import('./RecommendedPage.vue'),
  },
} satisfies PageTable
