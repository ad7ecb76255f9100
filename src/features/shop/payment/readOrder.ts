import { getColumnOrder } from '@/api/school'
import { getOrder } from '@/api/mall'
import { queryOrder } from '@/api/payments'
import { isLost, isOk, isOn, type Reply } from '@/api/reply'
import { getPointsOrder } from '@/api/pointsMall'
import type { OrderRecord, PointsOrderRecord } from '@/api/shopRecords'
import type { Payable } from './payOrder'

/** The shops that keep a record of each order; it says more than the page that sold the goods. */
const shops = { shop: getOrder, book: getColumnOrder, points: getPointsOrder }
export const isOfShop = (type: unknown): type is keyof typeof shops => Object.hasOwn(shops, String(type))

/** Nothing for an order that no shop has made. */
export const readOrder = ({
  type,
  orderId,
}: Payable): Promise<Reply<OrderRecord | PointsOrderRecord>> | undefined =>
  isOfShop(type) ? shops[type]({ uni: orderId }) : undefined

/** Nothing when the back end couldn't be asked. */
export async function askIfPaid(order: Payable): Promise<boolean | undefined> {
  const record = await readOrder(order)
  if (record) return isLost(record) ? undefined : isOk(record) && isOn(record.data.paid)
  const reply = await queryOrder({ order_id: order.orderId })
  return isLost(reply) ? undefined : isOk(reply) && reply.data.trade_state === 'SUCCESS'
}
