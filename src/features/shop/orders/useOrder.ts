import { computed, ref, watch } from 'vue'
import type { ShopOrders } from '@/api/shopRecords'
import type { ShopName } from '@/api/shops'
import { toSiteTime } from '@/api/siteClock'
import { toast } from '@/kit/dialogs'
import { onReturn } from '@/kit/page'
import { emit, on } from '@/store/events'
import { keptOrders, mayBePaid } from '@/store/keptOrders'
import { backOrHome } from '@/store/wayfinding'
import { useGoingOn } from '@/ui/useGoingOn'
import { ifKnown, useQuery } from '@/ui/useQuery'
import { paymentOf, shopOrder } from '../payment'
import { useTimeLeft } from './useTimeLeft'

/**
 * One order on its own page. It is loaded anew at every visit and after every change, and the page closes once the
 * order is gone.
 */
export function useOrder<Shop extends ShopName>(shop: Shop, id: string, known?: ShopOrders[Shop]) {
  const answer = useQuery(() => shopOrder(shop, id), { known })
  const order = computed(() => ifKnown(answer.now))
  /** When the order closes by itself, or counts as received, by the phone's clock. */
  const ends = ref<number>()
  const goOn = useGoingOn()

  watch(order, now => {
    if (!now) return
    const { out_time, receiving_time, _status } = now
    const left = Number({ 0: out_time, 2: receiving_time }[_status._type])
    ends.value = left > 0 ? Date.now() + left * 1000 : undefined
  })

  /** An order has several numbers, and the address may have another one. */
  const isShown = (changed: ShopOrders[ShopName]): changed is ShopOrders[Shop] =>
    changed.order_id === order.value?.order_id

  void answer.tellFailure()
  onReturn(answer.reload)

  on('orderChanged', ({ shop: of, order: changed, gone }) => {
    if (of !== shop || !isShown(changed)) return
    if (gone) void goOn(backOrHome, { after: 800 })
    else answer.change(changed)
  })

  const timeLeft = useTimeLeft(
    () => ends.value && toSiteTime(ends.value),
    async () => {
      const isUnpaid = order.value?._status._type === 0
      ends.value = undefined
      // The order may have been paid in time.
      if (order.value && (paymentOf(order.value) || mayBePaid(keptOrders.of(order.value.order_id))))
        return answer.reload()
      toast(isUnpaid ? '订单超时已关闭' : '订单超过时间已自动确认收货！')
      if (!isUnpaid) return answer.reload()
      if (order.value) emit('orderChanged', { shop, order: order.value, gone: true })
    },
  )

  return { answer, order, timeLeft }
}
