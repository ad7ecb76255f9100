import { forMembers, type PageTable } from '@/kit/route'
import { pageOf } from '../pageOf'

export default {
  ...forMembers({
    'packageB/address/address': {
      title: '收货地址',
      component: () => pageOf('mall', import('./AddressList.vue')),
    },
    'packageB/address/addressManage': {
      title: '收货地址',
      component: () => pageOf('mall', import('./AddressForm.vue')),
    },
    'packageC/points-order/address': {
      title: '收货地址',
      component: () => pageOf('points', import('./AddressList.vue')),
    },
    'packageC/points-order/address-manage': {
      title: '收货地址',
      component: () => pageOf('points', import('./AddressForm.vue')),
    },
  }),
} satisfies PageTable
