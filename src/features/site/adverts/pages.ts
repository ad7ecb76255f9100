import type { PageTable } from '@/kit/route'

export default {
  'pages/index/openadv': {
    title: '',
    ownBar: true,
    background: '#fff',
    component: () => import('./OpenAdvert.vue'),
  },
  'packageB/openadv/tableadv': {
    title: '',
    ownBar: true,
    overlay: 'fade',
    fixed: true,
    component: () => import('./TableAdvert.vue'),
  },
} satisfies PageTable
