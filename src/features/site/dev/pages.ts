import type { PageTable } from '@/kit/route'

const pages = {
  'dev/components': { title: '组件', component: () => import('./ComponentsPage.vue') },
} satisfies PageTable
/** These pages exist only while developing. */
export default import.meta.env.DEV ? pages : {}
