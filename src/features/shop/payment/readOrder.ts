import { getColumnOrder } from '@/api/school'
import { getOrder } from '@/api/mall'
import { queryOrder } from '@/api/payments'
import { isLost, isOk, isOn, type Reply } from '@/api/reply'
import { getPointsOrder } from '@/api/pointsMall'
import type { OrderRecord, PointsOrderRecord } from '@/api/shopRecords'
import type { ShopName } from '@/api/shops'
import type { Payable } from './payOrder'

/** The shops that keep a record of each order; it says more than the page that sold the goods. */
const calls = { mall: getOrder, school: getColumnOrder, points: getPointsOrder }
export const isOfShop = (purchase: Payable['purchase']): purchase is ShopName =>
  !!purchase && Object.hasOwn(calls, purchase)

/** Nothing for an order that no shop has made. */
export const readOrder = ({
  purchase,
  orderId,
}: Payable): Promise<Reply<OrderRecord | PointsOrderRecord>> | undefined =>
  isOfShop(purchase) ? calls[purchase]({ uni: orderId }) : undefined

/** Nothing when the back end couldn't be asked. */
export async function askIfPaid(order: Payable): Promise<boolean | undefined> {
  const record = await readOrder(order)
  if (record) return isLost(record) ? undefined : isOk(record) && isOn(record.data.paid)
  const reply = await queryOrder({ order_id: order.orderId })
  return isLost(reply) ? undefined : isOk(reply) && reply.data.trade_state === 'SUCCESS'
}
