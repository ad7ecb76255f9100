/**
 * Registers the favourites page, whose component is imported on demand.
 */
export default {
  'packageB/favorite/favorite': () => import('./FavouritesPage.vue'),
}
