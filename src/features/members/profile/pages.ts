import type { PageTable } from '@/kit/route'

export default {
  'packageA/ucard/ucard-edit': {
    title: '个人资料',
    forMembers: true,
    component: () => import('./CardEditor.vue'),
  },
  'user/login-reg/perfect-userinfo': { title: '编辑个人信息', component: () => import('./BasicProfile.vue') },
  'packageB/publish/edit-nickname': {
    title: '昵称',
    forMembers: true,
    component: () => import('./NicknameForm.vue'),
  },
  'packageB/publish/edit-intro': {
    title: '简介',
    forMembers: true,
    component: () => import('./SignatureForm.vue'),
  },
  'packageB/publish/edit-photo': {
    title: '我的照片',
    forMembers: true,
    component: () => import('./PhotosForm.vue'),
  },
  'packageB/publish/edit-unit': {
    title: '工作单位',
    forMembers: true,
    component: () => import('./OwnCompany.vue'),
  },
  'packageB/publish/edit-school': {
    title: '学校',
    forMembers: true,
    component: () => import('./OwnSchool.vue'),
  },
} satisfies PageTable
