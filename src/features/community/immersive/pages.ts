/*
 * Registers the black video viewer, whose component is loaded only when it is needed.
 */
import type { PageTable } from '@/kit/route'

export default {
  'packageC/immersive-browse/immersive-browse': {
    title: '沉浸式浏览',
    ownBar: true,
    background: '#000',
    barColor: '#000',
    titleColor: '#fff',
    fixed: true,
    component: () => import('./ImmersivePage.vue'),
  },
} satisfies PageTable
