/*
 * Maps the addresses of the ranking pages to components that are loaded on demand, all with the
 * same bar and layout. The last part of a key must match a key of `titles` in boards.ts or be
 * `forum`, since `wholeBoard` builds its addresses from them.
 */
import type { PageTable } from '@/kit/route'

const board = { ownBar: true, fixed: true }

export default {
  'packageA/ranking/index': { title: '', ...board, component: () => import('./RankingPage.vue') },
  'packageA/ranking/forum': { title: '', ...board, component: () => import('./HotPage.vue') },
  'packageA/ranking/topic': { title: '', ...board, component: () => import('./HotTopicsPage.vue') },
  'packageA/ranking/popular': { title: '', ...board, component: () => import('./PopularPage.vue') },
  'packageA/ranking/search': { title: '', ...board, component: () => import('./HotWordsPage.vue') },
  'packageA/ranking/score': { title: '', ...board, component: () => import('./ScorePage.vue') },
  'packageA/ranking/sign': { title: '', ...board, component: () => import('./SignPage.vue') },
} satisfies PageTable
