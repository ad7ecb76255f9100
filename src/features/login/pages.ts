/**
 * Ties three login addresses to page components that load on demand.
 */
export default {
  'user/login-reg/ophonelogin': () => import('./PhoneLogin.vue'),
  'user/login-reg/adminlogin': () => import('./PasswordLogin.vue'),
  'user/login-reg/user-protocol': () => import('./AgreementPage.vue'),
}
