/*
 * Maps the address of the live page to its title and a component imported on demand.
 */
import type { PageTable } from '@/kit/route'

export default {
  'packageA/video-player/index': { title: '直播间', component: () => import('./LivePage.vue') },
} satisfies PageTable
