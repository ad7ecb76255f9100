import type { PageTable } from '@/kit/route'

export default {
  'packageA/ucard/ucard': {
    title: '小名片',
    ownBar: true,
    fixed: true,
    component: () => import('./MemberCardPage.vue'),
  },
  'packageA/ucenter-list/page-fans': {
    title: '我的粉丝',
    background: '#fff',
    component: () => import('./FansPage.vue'),
  },
  'packageA/ucenter-list/page-follow': {
    title: '我的关注',
    background: '#fff',
    component: () => import('./FollowsPage.vue'),
  },
  'packageA/ucenter-list/page-post': {
    title: '我的发布',
    fixed: true,
    component: () => import('./PostsPage.vue'),
  },
  'packageA/ucenter-list/search-follow': {
    title: '关注列表搜索',
    background: '#fff',
    component: () => import('./FollowSearchPage.vue'),
  },
  'packageA/ucenter-list/recommended-users': {
    title: '推荐关注',
    background: '#fff',
    component: () => import('./RecommendedMembersPage.vue'),
  },
  'packageB/publish/people-search': {
    title: '找人',
    background: '#fff',
    component: () => import('./GroupSearchPage.vue'),
  },
  'packageB/publish/people-scope': {
    title: '搜索结果',
    background: '#fff',
    component: () => import('./GroupMembers.vue'),
  },
} satisfies PageTable
