/**
 * Maps the history address to a page loaded on demand.
 */
export default {
  'packageB/history/history': () => import('./HistoryPage.vue'),
}
