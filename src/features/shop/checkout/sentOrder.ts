import { type Id, isLost, isOk, type Reply } from '@/api/reply'
import { keptRecords } from '@/store/keptWriting'

interface Made<OrderId> {
  result?: { orderId?: OrderId; midkey?: Id }
}
interface Sent<Fields> {
  fields: Fields
  /** For the pay page. */
  storeName: string
  /** Names what is bought, as `orderOnce` does. */
  buys?: string
}

/**
 * Lines leave the cart when their order is made, and its page may have closed before it hears so. Then `find` brings
 * the order: the same key gives it again.
 */
export function sentOrder<Fields extends object, OrderId>(
  lines: string,
  create: (fields: Fields) => Promise<Reply<Made<OrderId>>>,
) {
  const name = `ordered ${lines}`
  const forget = () => keptRecords.drop(name)
  async function send(sent: Sent<Fields>) {
    keptRecords.put(name, sent)
    const reply = await create(sent.fields)
    const { orderId, midkey } = (isOk(reply) && reply.data.result) || {}
    if (!orderId && !isLost(reply)) forget()
    const { storeName, buys } = sent
    return { reply, made: orderId && { orderId, midKey: midkey, storeName, buys } }
  }
  return {
    send,
    /** The member is where the order is paid. */
    forget,
    async find() {
      const sent = keptRecords.get<Sent<Fields>>(name)
      return sent && (await send(sent)).made
    },
  }
}
