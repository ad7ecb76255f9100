export default {
  'packageB/report/report': () => import('./ComplaintSample.vue'),
}
