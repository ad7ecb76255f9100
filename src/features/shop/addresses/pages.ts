import { pageOf } from '../pageOf'

const addresses = () => import('./AddressList.vue')
const entry = () => import('./AddressForm.vue')

export default {
  'packageB/address/address': pageOf('mall', addresses),
  'packageB/address/addressManage': pageOf('mall', entry),
  'packageC/points-order/address': pageOf('points', addresses),
  'packageC/points-order/address-manage': pageOf('points', entry),
}
