import { forMembers, type PageTable } from '@/kit/route'

export default {
  ...forMembers({
    'packageA/circle/create-circle': { title: '', component: () => import('./CreateCircle.vue') },
    'packageA/circle/my-circle': { title: '', component: () => import('./MyCircles.vue') },
    'packageA/circle/invite': { title: '邀请链接', component: () => import('./InvitedCircle.vue') },
  }),
} satisfies PageTable
