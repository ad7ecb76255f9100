import { pageOf } from '../pageOf'

const orders = () => import('./OrdersPage.vue')
const order = () => import('./OrderPage.vue')
const courier = () => import('./CourierPage.vue')

export default {
  'packageB/order/order': pageOf('mall', orders),
  'packageB/order/detail': pageOf('mall', order),
  'packageB/order/orderReturn': () => import('./RefundForm.vue'),
  'packageB/order/returnList': () => import('./RefundList.vue'),
  'packageB/order/returnDetail': pageOf('mall', order),
  'packageB/logistics/logistics': pageOf('mall', courier),
  'packageC/points-order/logistics': pageOf('points', courier),
  'packageC/columnsOrder/order': pageOf('school', orders),
  'packageC/columnsOrder/detail': pageOf('school', order),
}
