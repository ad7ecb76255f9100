import { type Id, isLost, isOk, type Reply } from '@/api/reply'
import type { Writings } from '@/kept'
import type { Thing } from '@/store/keptOrders'
import { keptRecords } from '@/store/keptWriting'

interface Made<OrderId> {
  result?: { orderId?: OrderId; midkey?: Id }
}
/** What was sent to a call that makes orders. */
export interface SentOrder<Call extends (fields: never) => unknown> {
  fields: Parameters<Call>[0]
  /** The title on the pay page. */
  storeName: string
  buys?: Thing[]
}

/**
 * Sends an order, and keeps what was sent until the member can pay it. When the page closes before the answer comes,
 * the order may have been made, and its lines are gone from the cart. `find` then sends the same key again, and the
 * back end gives the same order.
 */
export function sentOrder<Name extends `ordered ${string}` | `courses ordered ${string}`, OrderId>(
  name: Name,
  create: (fields: Writings[Name]['fields']) => Promise<Reply<Made<OrderId>>>,
) {
  const forget = () => keptRecords.drop(name)
  async function send(sent: Writings[Name]) {
    keptRecords.put(name, sent)
    const reply = await create(sent.fields)
    const { orderId, midkey } = (isOk(reply) && reply.data.result) || {}
    if (!orderId && !isLost(reply)) forget()
    const { storeName, buys } = sent
    return { reply, made: orderId && { orderId, midKey: midkey, storeName, buys } }
  }
  return {
    send,
    /** Call it once the member can pay the order. */
    forget,
    async find() {
      const sent = keptRecords.get(name)
      return sent && (await send(sent)).made
    },
  }
}
