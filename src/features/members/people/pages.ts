/*
 * Lists the pages about members, with the address, title and component of each, for the app's
 * router. Each component is imported inside a function, so its code is fetched when that function
 * is called and not with this table.
 */
import { pagesWith, type PageTable } from '@/kit/route'

/**
 * Gives its pages a white background; the result is spread into the table below, among pages that
 * do without it.
 */
const white = pagesWith({ background: '#fff' })

/**
 * `satisfies` checks the entries against PageTable but keeps their exact addresses in the type.
 */
export default {
  'packageA/ucard/ucard': {
    title: '小名片',
    ownBar: true,
    fixed: true,
    component: () => import('./MemberCardPage.vue'),
  },
  'packageA/ucenter-list/page-post': {
    title: '我的发布',
    fixed: true,
    component: () => import('./PostsPage.vue'),
  },
  ...white({
    'packageA/ucenter-list/page-fans': { title: '我的粉丝', component: () => import('./FansPage.vue') },
    'packageA/ucenter-list/page-follow': { title: '我的关注', component: () => import('./FollowsPage.vue') },
    'packageA/ucenter-list/search-follow': {
      title: '关注列表搜索',
      component: () => import('./FollowSearchPage.vue'),
    },
    'packageA/ucenter-list/recommended-users': {
      title: '推荐关注',
      component: () => import('./RecommendedMembersPage.vue'),
    },
    'packageB/publish/people-search': { title: '找人', component: () => import('./GroupSearchPage.vue') },
    'packageB/publish/people-scope': { title: '搜索结果', component: () => import('./GroupMembers.vue') },
  }),
} satisfies PageTable
