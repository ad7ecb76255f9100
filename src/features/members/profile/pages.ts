export default {
  'packageA/ucard/ucard-edit': () => import('./CardEditor.vue'),
  'user/login-reg/perfect-userinfo': () => import('./BasicProfile.vue'),
  'packageB/publish/edit-nickname': () => import('./NicknameForm.vue'),
  'packageB/publish/edit-intro': () => import('./SignatureForm.vue'),
  'packageB/publish/edit-photo': () => import('./PhotosForm.vue'),
  'packageB/publish/edit-unit': () => import('./OwnCompany.vue'),
  'packageB/publish/edit-school': () => import('./OwnSchool.vue'),
}
