export default {
  'packageB/address/address': () => import('./AddressList.vue'),
  'packageB/address/addressManage': () => import('./AddressForm.vue'),
  'packageC/points-order/address': () => import('./AddressList.vue'),
  'packageC/points-order/address-manage': () => import('./AddressForm.vue'),
}
