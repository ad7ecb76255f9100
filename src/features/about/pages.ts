/**
 * Maps two routes to components, each imported only when called for.
 */
export default {
  'packageA/about-us/license-center': () => import('./LicenseCenter.vue'),
  'packageA/h5-guide-app/h5-guide-app': () => import('./DownloadPage.vue'),
}
