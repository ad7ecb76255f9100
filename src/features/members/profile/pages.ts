export default {
  'packageB/publish/edit-nickname': () => import('./NicknamePage.vue'),
  'packageB/publish/edit-intro': () => import('./SignaturePage.vue'),
  'packageB/publish/edit-photo': () => import('./PhotosPage.vue'),
  'packageB/publish/edit-unit': () => import('./CompanyPage.vue'),
  'packageB/publish/edit-school': () => import('./SchoolPage.vue'),
}
