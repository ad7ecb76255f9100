import type { PageTable } from '@/kit/route'

export default {
  'packageB/report/report': { title: '投诉', component: () => import('./ComplaintSample.vue') },
} satisfies PageTable
