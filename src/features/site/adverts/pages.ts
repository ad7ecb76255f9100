export default {
  'pages/index/openadv': () => import('./OpenAdvert.vue'),
  'packageB/openadv/tableadv': () => import('./TableAdvert.vue'),
}
