/**
 * Maps two forum addresses to pages that load on demand.
 */
export default {
  'pages/forum-page/classify-first': () => import('./DirectoryPage.vue'),
  'packageA/forum-detail/index': () => import('./IntroductionPage.vue'),
}
