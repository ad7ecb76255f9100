export default {
  'packageA/post-page/post-page': () => import('./PostPage.vue'),
}
