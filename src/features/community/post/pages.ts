export default {
  'packageA/post-page/post-delate': () => import('./management/PostDeletion.vue'),
}
