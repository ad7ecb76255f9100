export default {
  'pages/forum-page/classify-first': () => import('./DirectoryPage.vue'),
  'packageA/forum-detail/index': () => import('./IntroductionPage.vue'),
  'packageA/forum-detail/normal': () => import('./ForumHome.vue'),
}
