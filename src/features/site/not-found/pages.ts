import type { PageTable } from '@/kit/route'

export default {
  'not-found': { title: '页面不存在', component: () => import('./NotFound.vue') },
} satisfies PageTable
