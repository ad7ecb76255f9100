import type { PageTable } from '@/kit/route'
import OpenAdvert from './OpenAdvert.vue'

/** Part of the first download: an address without a page opens it. */
const openAdvert = async () => ({ default: OpenAdvert })

export default {
  'pages/index/openadv': { title: '', ownBar: true, background: '#fff', component: openAdvert },
  'packageB/openadv/tableadv': {
    title: '',
    ownBar: true,
    overlay: 'fade',
    fixed: true,
    component: () => import('./TableAdvert.vue'),
  },
} satisfies PageTable
