export default {
  'packageA/ucard/ucard': () => import('./MemberCardPage.vue'),
  'packageA/ucenter-list/page-fans': () => import('./FansPage.vue'),
  'packageA/ucenter-list/page-follow': () => import('./FollowsPage.vue'),
  'packageA/ucenter-list/page-post': () => import('./PostsPage.vue'),
  'packageA/ucenter-list/search-follow': () => import('./FollowSearchPage.vue'),
  'packageA/ucenter-list/recommended-users': () => import('./RecommendedMembersPage.vue'),
  'packageB/publish/people-search': () => import('./GroupSearchPage.vue'),
  'packageB/publish/people-scope': () => import('./GroupMembers.vue'),
}
