export default {
  'packageB/notice/notice': () => import('./NoticeSample.vue'),
}
