export default {
  'packageB/group/list': () => import('./GroupOffersPage.vue'),
  'packageB/group/detail': () => import('./GroupOfferPage.vue'),
  'packageB/group/orderDetail': () => import('./GroupPage.vue'),
}
