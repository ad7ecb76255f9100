/**
 * Maps the home address to its page, loaded on demand.
 */
export default {
  'pages/index/index': () => import('./HomePage.vue'),
}
