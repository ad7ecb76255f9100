export default {
  'packageB/publish/edit-nickname': () => import('./NicknameForm.vue'),
  'packageB/publish/edit-intro': () => import('./SignatureForm.vue'),
  'packageB/publish/edit-photo': () => import('./PhotosForm.vue'),
  'packageB/publish/edit-unit': () => import('./CompanyPage.vue'),
  'packageB/publish/edit-school': () => import('./SchoolPage.vue'),
}
