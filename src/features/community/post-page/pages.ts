export default {
  'packageA/post-page/post-page': () => import('./PostPage.vue'),
  'packageA/post-page/no-power': () => import('./NoPower.vue'),
  'packageA/post-page/post-preview': () => import('./PostPreview.vue'),
  'packageC/activity/detail': () => import('./ActivityPage.vue'),
  'packageC/immersive-browse/comment': () => import('./CommentPage.vue'),
}
