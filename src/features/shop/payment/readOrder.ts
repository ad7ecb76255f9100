import { getColumnOrder } from '@/api/school'
import { getOrder } from '@/api/mall'
import { queryOrder } from '@/api/payments'
import { isLost, isOk, isOn, needsLogin, okReply, type Reply } from '@/api/reply'
import { getPointsOrder } from '@/api/pointsMall'
import type { OrderRecord, PointsOrderRecord } from '@/api/shopRecords'
import type { ShopName } from '@/api/shops'
import type { Payable } from '@/store/keptOrders'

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

/** "over": the back end takes no money for it any more. */
export type PaymentState = 'due' | 'paid' | 'over'

export const stateIn = ({ paid, _status }: Partial<OrderRecord>): PaymentState =>
  isOn(paid) ? 'paid' : Number(_status?._type ?? 0) ? 'over' : 'due'

/** Of what no shop has sold the back end tells only whether it is paid. */
export async function askForPayment({ orderId }: Payable): Promise<Reply<Pick<OrderRecord, 'paid'>>> {
  const reply = await queryOrder({ order_id: orderId })
  return isOk(reply) ? okReply({ paid: reply.data.trade_state === 'SUCCESS' ? 1 : 0 }) : reply
}

/** Nothing when the back end couldn't be asked. One that it won't tell of may be offered again: it is paid once. */
export async function askState(order: Payable): Promise<PaymentState | undefined> {
  const reply = await (readOrder(order) ?? askForPayment(order))
  if (isLost(reply) || needsLogin(reply)) return
  return isOk(reply) ? stateIn(reply.data) : 'due'
}
