export default {
  'packageA/ucenter-list/page-collect': () => import('./CollectionsPage.vue'),
  'packageB/favorite/favorite': () => import('./FavouritesPage.vue'),
  'packageB/history/history': () => import('./HistoryPage.vue'),
  'packageC/bookShelf/myCollect': () => import('./CollectedCourses.vue'),
}
