export default {
  'packageA/about-us/license-center': () => import('./LicenseCenter.vue'),
}
