/*
 * Maps the login's routes to their titles and components. Each component sits behind a dynamic
 * import, so its code is loaded when the page is first needed. Routes are written without a
 * leading slash, as in the page stack, while navigation calls put one in front. Three routes share
 * OutsideReturn.vue, since logins from outside come back at different addresses.
 */
import { pagesWith, type PageTable } from '@/kit/route'

/** Nearly all pages of the login draw their own bar. */
const withOwnBar = pagesWith({ ownBar: true })

export default {
  'user/login-reg/qq-authorize': { title: 'QQ登录', component: () => import('./QqAuthorize.vue') },
  'user/login-reg/fly-authorize': { title: '飞书登录', component: () => import('./OutsideReturn.vue') },
  'user/login-reg/user-protocol': { title: '用户协议', component: () => import('./AgreementPage.vue') },
  ...withOwnBar({
    'user/login-reg/ophonelogin': { title: '验证码登录', component: () => import('./PhoneLogin.vue') },
    'user/login-reg/adminlogin': { title: '账号登录', component: () => import('./PasswordLogin.vue') },
    'user/login-reg/login-reg': { title: '', component: () => import('./OneTapLogin.vue') },
    'user/login-reg/adminreg': { title: '账号注册', component: () => import('./RegistrationPage.vue') },
    'user/login-reg/forgetpass': { title: '忘记密码', component: () => import('./ForgottenPassword.vue') },
    'user/login-reg/input-code': { title: '输入邀请码', component: () => import('./NewNumberInvite.vue') },
    'user/login-reg/input-reg-code': {
      title: '输入邀请码',
      // Not the page that registerOnTheWay leads to: that one is input-code, for somebody who
      // began with a login.
      component: () => import('./RegistrationInvite.vue'),
    },
    'user/login-reg/wechat-bind': { title: '账号绑定', component: () => import('./OutsideContact.vue') },
    'user/login-reg/wechat-input-verify': {
      title: '输入验证码',
      // useOutsideBinding lists this route, wechat-bind and wechat-input-code by name, and logs
      // out when none of them is left in the stack. Rename them in both places.
      component: () => import('./OutsideCode.vue'),
    },
    'user/login-reg/wechat-input-code': {
      title: '输入邀请码',
      // Reached from verify or skip when an invite code is lacking; the proved contact waits in
      // typed.bound meanwhile.
      component: () => import('./OutsideInvite.vue'),
    },
    'user/login-reg/input-verify': { title: '输入验证码', component: () => import('./CodeCheck.vue') },
    'user/login-reg/set-password': { title: '设置密码', component: () => import('./SetPassword.vue') },
    'user/login-reg/forget-password': { title: '忘记密码', component: () => import('./AccountReset.vue') },
    'user/login-reg/registe': { title: '注册', component: () => import('./NumberRegistration.vue') },
    'user/login-reg/logging': { title: '第三方账号登录', component: () => import('./OutsideReturn.vue') },
    'pages/index/logging': { title: '', component: () => import('./OutsideReturn.vue') },
    'user/login-reg/thirdlogin': { title: '', component: () => import('./ThirdLogin.vue') },
  }),
} satisfies PageTable
