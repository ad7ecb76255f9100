/*
 * Maps the addresses of posts, activities and comments to their titles, display options and
 * components. Each component sits behind a dynamic import that runs when `component` is called,
 * and `satisfies` checks the table without widening its keys.
 */
import type { PageTable } from '@/kit/route'

export default {
  'packageA/post-page/post-page': {
    title: '内容详情',
    ownBar: true,
    fixed: true,
    component: () => import('./PostPage.vue'),
  },
  'packageA/post-page/no-power': { title: '暂无权限', component: () => import('./NoPower.vue') },
  'packageA/post-page/post-preview': {
    title: '帖子预览',
    ownBar: true,
    component: () => import('./PostPreview.vue'),
  },
  'packageC/activity/detail': {
    title: '活动详情',
    fixed: true,
    component: () => import('./ActivityPage.vue'),
  },
  'packageC/immersive-browse/comment': {
    title: '',
    ownBar: true,
    overlay: 'rise',
    titleColor: '#fff',
    fixed: true,
    component: () => import('./CommentPage.vue'),
  },
} satisfies PageTable
