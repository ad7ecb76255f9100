export default {
  'packageB/address/address': () => import('./AddressBookPage.vue'),
  'packageB/address/addressManage': () => import('./AddressPage.vue'),
  'packageC/points-order/address': () => import('./AddressBookPage.vue'),
  'packageC/points-order/address-manage': () => import('./AddressPage.vue'),
}
