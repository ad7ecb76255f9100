export default {
  'pages/index/openadv': () => import('./OpenAdvert.vue'),
}
