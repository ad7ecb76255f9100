import { computed } from 'vue'
import { type Id, isLost, isOk, isRefusal, lostReply, noReply, type Reply } from '@/api/reply'
import type { Thing } from '@/store/keptOrders'
import { keptRecord } from '@/store/keptRecord'
import type { DueOrder } from '@/store/openPay'
import { ifKnown, useQuery } from '@/ui/useQuery'

/** What was sent to a call that makes orders. */
interface SentOrder<Fields> {
  fields: Fields
  /** The title on the pay page. */
  storeName: string
  buys?: Thing[]
}
export type MadeOrder = Pick<DueOrder, 'orderId' | 'midKey' | 'storeName' | 'buys'>

interface Calls<Fields, Draft> {
  load: () => Promise<Reply<Draft>>
  create: (fields: Fields) => Promise<Reply<{ result?: { orderId?: Id; midkey?: Id } }>>
  /** Gets an order that was made of the draft earlier. `isOther`: the member has tried another one since. */
  found: (made: MadeOrder, isOther: boolean) => unknown
}

/**
 * An order that is about to be made. What is sent is kept until the member can pay the order: when the page closes
 * before the answer comes, the order may have been made, and the draft is gone. Then the same key is sent again, and
 * the back end gives the same order.
 */
export function useDraft<Fields extends { midkey: string }, Draft extends { cartInfo?: unknown[] }>(
  name: string,
  { load, create, found }: Calls<Fields, Draft>,
) {
  const kept = keptRecord<SentOrder<Fields>>(name)
  let isOther = false
  async function send(sent: SentOrder<Fields>) {
    const earlier = kept.get()
    kept.put(sent)
    const reply = await create(sent.fields)
    const { orderId, midkey } = (isOk(reply) && reply.data.result) || {}
    if (isRefusal(reply)) {
      // What was sent before, under another key, may be an order by now, and the reason.
      isOther = !!earlier && earlier.fields.midkey !== sent.fields.midkey
      if (earlier && isOther) kept.put(earlier)
      else kept.drop()
    }
    const { storeName, buys } = sent
    return { reply, made: orderId ? { orderId, midKey: midkey, storeName, buys } : undefined }
  }

  const answer = useQuery(async () => {
    const reply = await load()
    if (isLost(reply) || (isOk(reply) && reply.data.cartInfo?.length)) return reply
    const sent = kept.get()
    const again = sent && (await send(sent))
    if (again && isLost(again.reply)) return lostReply
    if (!again?.made) return isOk(reply) ? noReply('订单中没有商品') : reply
    await found(again.made, isOther)
    // The page is about to close, and shows nothing else until then.
    return new Promise<never>(() => {})
  })

  return {
    answer,
    draft: computed(() => ifKnown(answer.now)),
    send,
    /** Call it once the member can pay the order. */
    forget: kept.drop,
  }
}
