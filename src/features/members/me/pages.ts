/*
 * Declares the member's tab, whose component is loaded on demand.
 */
import type { PageTable } from '@/kit/route'

export default {
  'pages/user/index': { title: '我的', tab: 4, ownBar: true, component: () => import('./MePage.vue') },
} satisfies PageTable
