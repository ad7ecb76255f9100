export default {
  'pages/user/index': () => import('./MePage.vue'),
}
