/*
 * Gives the AI settings their route and loads the page on demand.
 */
import type { PageTable } from '@/kit/route'

export default {
  'packageB/setting-ai/index': { title: 'AI设置', component: () => import('./AiSettings.vue') },
} satisfies PageTable
