/*
 * Describes the search page and the page of results, whose components are fetched only when they
 * are asked for.
 */
import type { PageTable } from '@/kit/route'

export default {
  'packageA/search/search': {
    title: '搜索',
    ownBar: true,
    barColor: '#f7f8fa',
    component: () => import('./SearchPage.vue'),
  },
  'packageA/search/search-result': {
    title: '搜索结果',
    ownBar: true,
    barColor: '#f7f8fa',
    fixed: true,
    component: () => import('./ResultPage.vue'),
  },
} satisfies PageTable
