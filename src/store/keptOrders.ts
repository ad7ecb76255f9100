import type { Id } from '@/api/reply'
import { keptRecords } from './keptWriting'
import type { DueOrder, Purchase } from './openPay'

/** What it takes to pay an order, and to tell afterwards what was bought. */
export type Payable = Pick<DueOrder, 'orderId' | 'midKey' | 'buys' | 'id' | 'writing'> & {
  /** "post": a tip, or what a post costs; these are paid where they are made. */
  purchase?: Purchase | 'post'
  /** The kind of points that it costs. */
  flag?: string
}

export interface KeptOrder<Kind extends Payable = Payable> {
  /** As it was made. */
  order: Kind
  /** Empty once another order may be made for the same thing. */
  buys: string
  made: number
  /** By which price, address and the like it was made: with others it is another order. */
  terms: number
  /**
   * What may still arrive, as long as the back end hasn't said how it ended: a payment that has gone out ("sent"), or
   * one of which a payment app says that it is done ("told").
   */
  payment?: 'sent' | 'told'
}

/** The numbers of paid orders whose courses haven't come yet. */
export const undelivered = 'courses to deliver'

/**
 * The orders that this app has made for the member, or has found among theirs: each until the back end says that it is
 * paid, or takes no money for it any more.
 */
export const keptOrders = {
  of: (id: Id) => keptRecords.get(`order.${id}`),

  keep(order: Payable, change: Partial<Pick<KeptOrder, 'buys' | 'terms' | 'payment'>> = {}) {
    const known = keptOrders.of(order.orderId)
    const kept: KeptOrder = {
      order,
      made: Date.now(),
      terms: 0,
      ...known,
      buys: known?.buys || (order.buys ?? ''),
      ...change,
    }
    keptRecords.put(`order.${order.orderId}`, kept, { isOwed: !!kept.payment })
  },

  forget: (id: Id) => keptRecords.drop(`order.${id}`),

  /** One that may be paid already comes first. Whoever names what an order buys knows what has been kept there. */
  thatBuys<Kind extends Payable>(name: string) {
    const all = keptRecords.all('order.').filter((kept): kept is KeptOrder<Kind> => kept.buys === name)
    return all.find(({ payment }) => payment) ?? all[0]
  },
}
