import type { PageTable } from '@/kit/route'

export default {
  'packageA/circle/create-circle': {
    title: '',
    forMembers: true,
    component: () => import('./CreateCircle.vue'),
  },
  'packageA/circle/my-circle': { title: '', forMembers: true, component: () => import('./MyCircles.vue') },
  'packageA/circle/invite': {
    title: '邀请链接',
    forMembers: true,
    component: () => import('./InvitedCircle.vue'),
  },
} satisfies PageTable
