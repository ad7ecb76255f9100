import type { PageTable } from '@/kit/route'
import { pageOf } from '../pageOf'

export default {
  'packageB/address/address': {
    title: '收货地址',
    forMembers: true,
    component: () => pageOf('mall', import('./AddressList.vue')),
  },
  'packageB/address/addressManage': {
    title: '收货地址',
    forMembers: true,
    component: () => pageOf('mall', import('./AddressForm.vue')),
  },
  'packageC/points-order/address': {
    title: '收货地址',
    forMembers: true,
    component: () => pageOf('points', import('./AddressList.vue')),
  },
  'packageC/points-order/address-manage': {
    title: '收货地址',
    forMembers: true,
    component: () => pageOf('points', import('./AddressForm.vue')),
  },
} satisfies PageTable
