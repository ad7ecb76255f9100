export default {
  'packageB/setting-ai/index': () => import('./AiSettings.vue'),
}
