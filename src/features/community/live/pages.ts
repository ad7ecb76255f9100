export default {
  'packageA/video-player/index': () => import('./LivePage.vue'),
}
