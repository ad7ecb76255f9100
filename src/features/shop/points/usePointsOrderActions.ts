import { amountOf, planOfOrder } from '@/api/money'
import { takePointsOrder } from '@/api/pointsMall'
import type { Id } from '@/api/reply'
import type { PointsOrderRecord } from '@/api/shopRecords'
import { toAddress } from '@/kit/address'
import { push } from '@/kit/navigation'
import type { Thing } from '@/store/keptOrders'
import { handOver } from '@/store/opened'
import { openPay } from '@/store/openPay'
import { singly } from '@/ui/singly'
import { confirmReceipt, followParcel, isReceived, type OrderAction } from '../orders'
import { renewOrder } from '../payment'
import { lacksPoints, payWithPoints } from './payWithPoints'
import { paidWith } from './pointsPrice'

/** Does what the buttons of an order say, one thing at a time for each. `showCode` shows the code of virtual goods. */
export function usePointsOrderActions(showCode: (id: Id) => unknown) {
  /** Pays an order that was made earlier. */
  async function pay(order: PointsOrderRecord) {
    const { order_id: orderId, pay_price, product_info } = order
    const plan = planOfOrder(order)
    const buys: Thing[] = [`points ${product_info.id}`]
    const known = { orderId, purchase: 'points' as const, buys }
    if (await lacksPoints(plan)) return
    if (!amountOf(pay_price)) {
      await payWithPoints(known, plan)
      return renewOrder('points', orderId)
    }
    await openPay({
      ...known,
      storeName: product_info.store_name,
      totalPrice: pay_price,
      ...paidWith(plan),
      id: product_info.id,
      source: 'orderList',
    })
  }

  const actions: Partial<Record<OrderAction, (order: PointsOrderRecord) => unknown>> = {
    pay,
    receive: ({ order_id }) =>
      confirmReceipt(
        () => takePointsOrder({ uni: order_id }),
        async () => isReceived(await renewOrder('points', order_id)),
      ),
    follow: order => followParcel('points', order),
    code: ({ shop_code }) => showCode(shop_code),
    open(order) {
      handOver('points order', order)
      return push(toAddress('/packageC/points-order/detail', { id: order.order_id }))
    },
  }
  return singly(
    async (action: OrderAction, order: PointsOrderRecord) => void (await actions[action]?.(order)),
    (_, { order_id }) => order_id,
  )
}
