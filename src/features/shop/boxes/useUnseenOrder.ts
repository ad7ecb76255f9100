import { computed } from 'vue'
import type { Id } from '@/api/reply'
import { getUserId } from '@/api/session'
import { keptOrders, type Thing } from '@/store/keptOrders'
import { settle } from '../payment'

/**
 * The paid order for something that shows only once, until the member has seen it: the one that the page's address names,
 * or else another.
 */
export function useUnseenOrder(thing: Thing, named: Id = '') {
  // The phone may not know the one in the address: then only the back end can call it paid.
  if (named && getUserId() && !keptOrders.of(named)) void settle({ orderId: named })
  return computed(
    () =>
      [keptOrders.of(named), ...keptOrders.buying([thing])].find(
        kept => kept?.state === 'paid' && !kept.isDone,
      )?.order.orderId,
  )
}
