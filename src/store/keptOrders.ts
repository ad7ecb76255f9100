import type { Id } from '@/api/reply'
import { keptRecords } from './keptWriting'

interface Order {
  orderId: Id
  /** Names what is bought. */
  buys?: string
}

export interface KeptOrder<Kind extends Order = Order> {
  order: Kind
  made: number
  /** What the member had seen and chosen when it was made: at another price, or to another address, it is another order. */
  terms: string
  /** A payment has gone out, and the back end hasn't said how it ended: it may arrive late. */
  isUnderWay: boolean
}

const prefix = 'order.'

/**
 * The orders that this app has made for the member, or has found among theirs: each until the back end says that it is
 * paid, or takes no money for it any more.
 */
export const keptOrders = {
  of: (id: Id) => keptRecords.get<KeptOrder>(prefix + id),

  keep(order: Order, change: Partial<Omit<KeptOrder, 'order'>> = {}) {
    const known = keptOrders.of(order.orderId)
    const kept: KeptOrder = { made: Date.now(), terms: '', isUnderWay: false, ...known, ...change, order }
    keptRecords.put(prefix + order.orderId, kept)
  },

  forget: (id: Id) => keptRecords.drop(prefix + id),

  /** Only `orderOnce` names what an order buys, and it knows what it has kept there. */
  thatBuys: <Kind extends Order>(name: string) =>
    keptRecords.all<KeptOrder<Kind>>(prefix).find(({ order }) => order.buys === name),
}
