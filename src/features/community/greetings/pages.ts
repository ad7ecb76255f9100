export default {
  'packageD/bless/collect': () => import('./WishPage.vue'),
  'packageD/bless/receive': () => import('./CardPage.vue'),
}
