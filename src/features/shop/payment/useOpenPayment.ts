import { computed } from 'vue'
import { type Id, isSameId } from '@/api/reply'
import { usePage } from '@/kit/page'
import { isUnsettled, type KeptOrder, keptOrders, type Thing } from '@/store/keptOrders'
import { isBehind } from '@/ui/useQuery'
import { mayBuyAgain, wordsFor } from './orderStates'
import { factsOf } from './purchaseFacts'
import { payingNow } from './tellPaid'

export interface Concerned {
  orderId?: Id
  /** What is sold; or all that an order buys, to tell of another one that buys the same. */
  thing?: Thing | Thing[]
  /** Whether the page offers to pay the order: it may be paid by now. */
  isDue?: boolean
}

/**
 * The payment of which a page has to tell: for one order, or for something that is sold, however it was ordered. It is
 * told until it has ended, and the page's own record knows of it, too.
 */
export function useOpenPayment(about: () => Concerned) {
  const page = usePage()
  const isBehindOf = ({ payment, order: { orderId } }: KeptOrder) =>
    payment === 'paid' && (about().isDue || isBehind(page, orderId))

  const kept = computed(() => {
    const { orderId, thing = [] } = about()
    const buys = [thing].flat()
    return keptOrders
      .all()
      .find(
        kept =>
          (buys.some(one => kept.buys.includes(one)) || isSameId(kept.order.orderId, orderId)) &&
          kept.order.orderId !== payingNow.value &&
          (isUnsettled(kept) || isBehindOf(kept)),
      )
  })
  return {
    kept,
    words: computed(() => {
      const words = wordsFor(kept.value)
      // Beside an order these would read as if they were about it.
      return words && Array.isArray(about().thing) ? `另一笔同样的订单：${words}` : words
    }),
    /** Whether the same thing can be bought meanwhile. */
    sellsMore: computed(
      () =>
        !kept.value ||
        (isUnsettled(kept.value) &&
          mayBuyAgain(kept.value, !!factsOf(kept.value.order.purchase).owns) !== 'never'),
    ),
  }
}
