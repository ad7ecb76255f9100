export default {
  'packageB/publish/outer-link': () => import('./OuterLink.vue'),
  'packageA/view-file/view-file': () => import('./FilePreview.vue'),
}
