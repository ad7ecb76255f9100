import { computed } from 'vue'
import type { Id } from '@/api/reply'
import { usePage } from '@/kit/page'
import { isUnsettled, type KeptOrder, keptOrders, type Thing } from '@/store/keptOrders'
import { isBehind } from '@/ui/useQuery'
import { isReserved, wordsFor } from './orderStates'
import { payingNow } from './tellPaid'

export interface Concerned {
  orderId?: Id
  /** What is sold. */
  thing?: Thing
  /** All that an order buys: another order that buys the same is told beside it. */
  beside?: Thing[]
  /** Whether the page offers to pay the order: it may be paid by now. */
  isDue?: boolean
}

/**
 * The payment of which a page has to tell: for one order, or for something that is sold, however it was ordered. It is
 * told until it has ended, and the page's own record knows of it, too.
 */
export function useOpenPayment(about: () => Concerned) {
  const page = usePage()
  const isBehindOf = ({ state, order: { orderId } }: KeptOrder) =>
    state === 'paid' && (about().isDue || isBehind(page, orderId))

  const kept = computed(() => {
    const { orderId, thing, beside = [] } = about()
    const concerned = orderId ? [keptOrders.of(orderId)] : keptOrders.buying(thing ? [thing] : beside)
    return concerned.find(
      kept => kept && kept.order.orderId !== payingNow.value && (isUnsettled(kept) || isBehindOf(kept)),
    )
  })
  return {
    kept,
    words: computed(() => {
      const words = wordsFor(kept.value)
      // Beside an order these would read as if they were about it.
      return words && about().beside ? `另一笔同样的订单：${words}` : words
    }),
    /** Whether the same thing can be bought meanwhile. */
    sellsMore: computed(() => !kept.value || (kept.value.state !== 'paid' && !isReserved(kept.value))),
  }
}
