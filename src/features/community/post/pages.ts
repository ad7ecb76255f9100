/*
 * Gives one route its page title and a component loaded on demand.
 */
import type { PageTable } from '@/kit/route'

export default {
  'packageA/post-page/post-delate': {
    title: '删帖',
    component: () => import('./management/PostDeletion.vue'),
  },
} satisfies PageTable
