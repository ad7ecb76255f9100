/*
 * Maps the addresses of the sign-in pages to components loaded on demand; the web task stays
 * outside forMembers, unlike the other two.
 */
import { forMembers, type PageTable } from '@/kit/route'

export default {
  'user/sign-in/webview': { title: ' ', fixed: true, component: () => import('./WebTask.vue') },
  ...forMembers({
    'user/sign-in/sign-in': {
      title: '任务中心',
      ownBar: true,
      fixed: true,
      component: () => import('./SignInPage.vue'),
    },
    'user/sign-in/task-center': {
      title: '任务中心',
      fixed: true,
      component: () => import('./TaskCentre.vue'),
    },
  }),
} satisfies PageTable
