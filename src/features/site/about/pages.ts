export default {
  'packageA/about-us/about-us': () => import('./AboutPage.vue'),
  'packageA/popup/popup': () => import('./UpdatePage.vue'),
  'packageA/about-us/license-center': () => import('./LicenseCenter.vue'),
  'packageA/h5-guide-app/h5-guide-app': () => import('./DownloadPage.vue'),
}
