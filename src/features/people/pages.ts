/**
 * Loads the member card page when its address is opened.
 */
export default {
  'packageA/ucard/ucard': () => import('./MemberCardPage.vue'),
}
