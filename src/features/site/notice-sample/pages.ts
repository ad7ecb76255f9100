import type { PageTable } from '@/kit/route'

export default {
  'packageB/notice/notice': { title: '通知', component: () => import('./NoticeSample.vue') },
} satisfies PageTable
