import { keptRecords } from '@/store/keptWriting'
import type { Payable } from './payOrder'

/** By then the back end has given up an order that wasn't paid. */
const lifetime = 30 * 60_000

/** Orders whose payment has begun, by what they buy, until somebody knows how it has ended. */
const nameOf = (buys: string) => `order.${buys}`

export const remember = (order: Payable) =>
  order.buys && keptRecords.put(nameOf(order.buys), { order, time: Date.now() })

export const forget = ({ buys }: Payable) => buys && keptRecords.drop(nameOf(buys))

export function unsettledOrder<Order extends Payable>(buys: string) {
  const kept = keptRecords.get<{ order: Order; time: number }>(nameOf(buys))
  return kept && Date.now() - kept.time < lifetime ? kept.order : undefined
}
