/**
 * Maps the post page, its no-access page and the comments to components loaded on demand.
 */
export default {
  'packageA/post-page/post-page': () => import('./PostPage.vue'),
  'packageA/post-page/no-power': () => import('./NoPower.vue'),
  'packageC/immersive-browse/comment': () => import('./CommentPage.vue'),
}
