import type { PageTable } from '@/kit/route'
import OpenAdvert from './OpenAdvert.vue'

/** Comes with the start of the app: most members begin there. */
const advert = async () => ({ default: OpenAdvert })

export default {
  'pages/index/openadv': {
    title: '',
    ownBar: true,
    background: '#fff',
    component: advert,
  },
  'packageB/openadv/tableadv': {
    title: '',
    ownBar: true,
    overlay: 'fade',
    fixed: true,
    component: () => import('./TableAdvert.vue'),
  },
} satisfies PageTable
