export default {
  'packageC/immersive-browse/immersive-browse': () => import('./ImmersivePage.vue'),
}
