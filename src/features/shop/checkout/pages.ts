/*
 * Registers the checkout page for members and imports its component on demand.
 */
import { forMembers, type PageTable } from '@/kit/route'

export default {
  ...forMembers({
    'packageB/order/createOrder': { title: '确认订单', component: () => import('./MallCheckout.vue') },
  }),
} satisfies PageTable
