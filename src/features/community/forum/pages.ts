/*
 * Ties the addresses of the forum pages to their titles, bars and lazily loaded components.
 */
import type { PageTable } from '@/kit/route'

/**
 * openForum.ts repeats the two detail routes, so they must change together.
 */
export default {
  'pages/forum-page/classify-first': {
    title: '社区',
    ownBar: true,
    fixed: true,
    component: () => import('./DirectoryPage.vue'),
  },
  'packageA/forum-detail/index': {
    title: '版块详情',
    ownBar: true,
    component: () => import('./IntroductionPage.vue'),
  },
  'packageA/forum-detail/normal': {
    title: '版块主页',
    ownBar: true,
    fixed: true,
    component: () => import('./ForumHome.vue'),
  },
} satisfies PageTable
