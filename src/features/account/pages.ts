/**
 * Maps help, profile and guide routes to their components; an import starts when its function is
 * called.
 */
export default {
  'user/login-reg/encounter-problems': () => import('./HelpList.vue'),
  'user/login-reg/problems-detail': () => import('./HelpAnswer.vue'),
  'user/login-reg/perfect-userinfo': () => import('./ProfilePage.vue'),
  'user/login-reg/recommend-user-guide': () => import('./MemberGuide.vue'),
}
