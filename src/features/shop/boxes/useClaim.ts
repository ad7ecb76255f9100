import { type Id, isLost, isOk, okReply, type Reply, wordsOf } from '@/api/reply'
import { toAddress } from '@/kit/address'
import { toast } from '@/kit/dialogs'
import { keptOrders } from '@/store/keptOrders'
import { landOn } from '@/store/wayfinding'
import { withSpinner } from '@/ui/withSpinner'
import { useGoingOn } from '@/ui/useGoingOn'
import { tellShown } from '../payment'
import type { PrizeKind } from './prizes'

/**
 * Claims a prize and opens its order, also when the answer got lost or the prize was claimed on another phone. Gives
 * nothing when the claim was refused; the member has been told why.
 */
export function useClaim(kind: PrizeKind, orderId: Id) {
  const goOn = useGoingOn()
  return async (call: Promise<Reply>) => {
    const reply = await withSpinner(call)
    const order = isOk(reply) ? undefined : await kind.one({ order_id: orderId })
    const state = order && isOk(order) ? Number(order.data.order_status) : 0
    const isClaimed = isOk(reply) || (state > 0 && state < 4)
    // The box needn't open for it any more.
    if (isClaimed && keptOrders.of(orderId)) tellShown(orderId)
    if (isClaimed) void goOn(() => landOn(toAddress(kind.orderPage, { orderId })))
    if (isOk(reply)) return reply
    if (isClaimed && isLost(reply)) return okReply('领取成功')
    toast(wordsOf(reply))
  }
}
