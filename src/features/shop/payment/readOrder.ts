import { getColumnOrder } from '@/api/school'
import { getOrder } from '@/api/mall'
import { queryOrder } from '@/api/payments'
import { isLost, isOk, isOn, type Reply } from '@/api/reply'
import { getPointsOrder } from '@/api/pointsMall'
import type { OrderRecord, PointsOrderRecord } from '@/api/shopRecords'
import { shops } from '@/api/shops'
import type { Payable } from './payOrder'

/** The shops that keep a record of each order; it says more than the page that sold the goods. */
const calls = { mall: getOrder, school: getColumnOrder, points: getPointsOrder }
const names = ['mall', 'school', 'points'] as const
export const shopOf = ({ type }: Payable) => names.find(name => shops[name].orders === type)

/** Nothing for an order that no shop has made. */
export function readOrder(order: Payable): Promise<Reply<OrderRecord | PointsOrderRecord>> | undefined {
  const shop = shopOf(order)
  return shop && calls[shop]({ uni: order.orderId })
}

/** Nothing when the back end couldn't be asked. */
export async function askIfPaid(order: Payable): Promise<boolean | undefined> {
  const record = await readOrder(order)
  if (record) return isLost(record) ? undefined : isOk(record) && isOn(record.data.paid)
  const reply = await queryOrder({ order_id: order.orderId })
  return isLost(reply) ? undefined : isOk(reply) && reply.data.trade_state === 'SUCCESS'
}
