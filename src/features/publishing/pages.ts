export default {
  'packageE/publish/weibo': () => import('./ShortPostEditor.vue'),
}
