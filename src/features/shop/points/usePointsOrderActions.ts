import { amountOf } from '@/api/money'
import { isLost, isOk, isOn, wordsOf } from '@/api/reply'
import { getPointsOrder, takePointsOrder } from '@/api/pointsMall'
import type { PointsOrderRecord } from '@/api/shopRecords'
import { ask, toast } from '@/kit/dialogs'
import { emit } from '@/store/events'
import { openPay } from '@/store/openPay'
import { isReceived } from '../orders'
import { withSpinner } from '@/ui/withSpinner'
import { singly } from '@/ui/singly'
import { lacksPoints, payWithPoints, planOfOrder } from './payWithPoints'

export const isVirtual = ({ product_info }: PointsOrderRecord) => Number(product_info.is_virtual ?? 0) !== 0
export const isCarried = ({ no_delivery }: PointsOrderRecord) => !isOn(no_delivery)

/** Loads an order anew, for every page that shows it. */
async function renewPointsOrder(uni: string) {
  const reply = await getPointsOrder({ uni })
  if (!isOk(reply)) return
  emit('orderChanged', { shop: 'points', order: reply.data })
  return reply.data
}

export const receive = singly(async ({ order_id }: PointsOrderRecord) => {
  const content = '请确定您已收到货物且无误后再确认收货'
  if (!(await ask({ title: '确认收货', content }))) return
  const reply = await withSpinner(takePointsOrder({ uni: order_id }))
  const now = await renewPointsOrder(order_id)
  toast(isOk(reply) || (isLost(reply) && isReceived(now)) ? '收货成功' : wordsOf(reply))
})

/** Pays an order that was made earlier. */
export const payLater = singly(async (order: PointsOrderRecord) => {
  const { order_id, pay_price, pay_score, product_info } = order
  const plan = planOfOrder(order)
  if (await lacksPoints(plan)) return
  if (!amountOf(pay_price)) {
    await payWithPoints({ orderId: order_id, purchase: 'points' }, plan)
    return renewPointsOrder(order_id)
  }
  await openPay({
    orderId: order_id,
    purchase: 'points',
    storeName: product_info.store_name,
    totalPrice: pay_price,
    pointsNum: pay_score,
    pointsName: plan.jifen_name,
    id: product_info.id,
    buys: [`points goods ${product_info.id}`],
    source: 'orderList',
  })
})
