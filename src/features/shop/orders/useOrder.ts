import { computed, onBeforeUnmount, ref, watch } from 'vue'
import type { Reply } from '@/api/reply'
import type { OrderRecord, PointsOrderRecord } from '@/api/shopRecords'
import type { ShopName } from '@/api/shops'
import { siteNow } from '@/api/siteClock'
import { toast } from '@/kit/dialogs'
import { onReturn } from '@/kit/page'
import { emit, on } from '@/store/events'
import { backOrHome } from '@/store/wayfinding'
import { useGoingOn } from '@/ui/useGoingOn'
import { ifKnown, useQuery } from '@/ui/useQuery'
import { useTimeLeft } from './useTimeLeft'

/**
 * One order on its own page. It is asked for anew at every visit and whenever something has become of it, and the page
 * leaves once its time is over.
 */
export function useOrder<Order extends OrderRecord | PointsOrderRecord>(
  shop: ShopName,
  id: string,
  load: (fields: { uni: string }) => Promise<Reply<Order>>,
  known?: Order,
) {
  const answer = useQuery(() => load({ uni: id }), { known })
  const order = computed(() => ifKnown(answer.now))
  /** When it closes, or counts as received; the phone's own time. */
  const ends = ref<number>()
  const goOn = useGoingOn()

  watch(order, now => {
    if (!now) return
    const { out_time, receiving_time, _status } = now
    const left = Number({ 0: out_time, 2: receiving_time }[_status._type])
    ends.value = left > 0 ? siteNow() + left * 1000 : undefined
  })

  const ask = () => answer.reload()
  void answer.reload(answer.asking)
  onReturn(ask)

  onBeforeUnmount(
    on('orderChanged', ({ shop: of, order: changed, gone }) => {
      // It may have been opened by another number of its own.
      if (of !== shop || changed.order_id !== order.value?.order_id) return
      if (gone) void goOn(backOrHome, { after: 800 })
      else void ask()
    }),
  )

  const timeLeft = useTimeLeft(
    () => ends.value,
    async () => {
      const isUnpaid = order.value?._status._type === 0
      ends.value = undefined
      toast(isUnpaid ? '订单超时已关闭' : '订单超过时间已自动确认收货！')
      if (!isUnpaid) return ask()
      if (order.value) emit('orderChanged', { shop, order: order.value, gone: true })
    },
  )

  return { answer, order, ask, timeLeft }
}
