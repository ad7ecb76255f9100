export default {
  'pages/forum-page/classify-first': () => import('./DirectoryPage.vue'),
}
