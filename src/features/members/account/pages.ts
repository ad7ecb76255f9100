/*
 * Lists the pages around a member's account by address, each with its title, a few looks and a
 * component that loads on demand. Pages open to guests stand directly in the table; those that
 * need a member pass through forMembers and are spread into the same object. Some addresses share
 * a component, such as checkphone and checkemail, so such a component can't take its address for
 * granted.
 */
import { forMembers, type PageTable } from '@/kit/route'

/**
 * `satisfies` checks the entries against PageTable but keeps the exact addresses in the type. The
 * members' part is spread last, so an address listed twice would take its entry from there.
 */
export default {
  'pages/auto-login/auto-login': {
    title: '加载中...',
    ownBar: true,
    component: () => import('./PartnerLogin.vue'),
  },
  'pages/backstage/backstage': { title: '后台注册', component: () => import('./BackstageLink.vue') },
  'packageC/backstage/backstage': {
    title: '后台注册',
    // Same title as the entry above, but another component: the two addresses aren't
    // interchangeable.
    component: () => import('./BackstageRegistration.vue'),
  },
  'user/login-reg/encounter-problems': { title: '登录遇到问题', component: () => import('./HelpList.vue') },
  'user/login-reg/problems-detail': {
    title: '问题详情',
    background: '#fff',
    component: () => import('./HelpAnswer.vue'),
  },
  'user/login-reg/recommend-user-guide': {
    title: '引导',
    ownBar: true,
    background: '#fff',
    component: () => import('./MemberGuide.vue'),
  },
  ...forMembers({
    'packageA/adminsafe/index': { title: '账号安全', component: () => import('./SafetyPage.vue') },
    'packageA/adminsafe/checkphone': { title: '安全验证', component: () => import('./CheckContact.vue') },
    'packageA/adminsafe/checkemail': { title: '安全验证', component: () => import('./CheckContact.vue') },
    'packageA/adminsafe/bindinfo': { title: '绑定手机', component: () => import('./BindContact.vue') },
    'packageA/adminsafe/editpass': { title: '安全验证', component: () => import('./CheckForPassword.vue') },
    'packageA/adminsafe/edit': { title: '修改密码', component: () => import('./NewPassword.vue') },
    'user/account/account': { title: '账号安全', component: () => import('./AccountPage.vue') },
    'user/account/phone': { title: '手机号码', component: () => import('./BoundContact.vue') },
    'user/account/email': { title: '邮箱', component: () => import('./BoundContact.vue') },
    'user/account/unbind': { title: '更换手机号', component: () => import('./UnbindContact.vue') },
    'user/account/rebind': { title: '输入新手机号', component: () => import('./NewContact.vue') },
    'user/account/verify': { title: '输入短信验证码', component: () => import('./ContactCode.vue') },
    'user/account/change-password': { title: '修改密码', component: () => import('./ChangePassword.vue') },
    'user/account/cancellation': {
      title: '申请账号注销',
      component: () => import('./CancellationNotice.vue'),
    },
    'user/account/confirm-cancellation': {
      title: '账号注销',
      component: () => import('./ConfirmCancellation.vue'),
    },
  }),
} satisfies PageTable
