/**
 * Loads the page for outer links when its address is opened.
 */
export default {
  'packageB/publish/outer-link': () => import('./OuterLink.vue'),
}
