/*
 * Lists the pages where members edit their own profile, each loaded when its import function is
 * called. All but `perfect-userinfo` go through `forMembers`; a new page that needs its treatment
 * belongs inside that call.
 */
import { forMembers, type PageTable } from '@/kit/route'

export default {
  'user/login-reg/perfect-userinfo': { title: '编辑个人信息', component: () => import('./BasicProfile.vue') },
  ...forMembers({
    'packageA/ucard/ucard-edit': { title: '个人资料', component: () => import('./CardEditor.vue') },
    'packageB/publish/edit-nickname': { title: '昵称', component: () => import('./NicknameForm.vue') },
    'packageB/publish/edit-intro': { title: '简介', component: () => import('./SignatureForm.vue') },
    'packageB/publish/edit-photo': { title: '我的照片', component: () => import('./PhotosForm.vue') },
    'packageB/publish/edit-unit': { title: '工作单位', component: () => import('./OwnCompany.vue') },
    'packageB/publish/edit-school': { title: '学校', component: () => import('./OwnSchool.vue') },
  }),
} satisfies PageTable
