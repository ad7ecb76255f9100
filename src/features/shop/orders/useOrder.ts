import { computed, onBeforeUnmount, ref, shallowRef } from 'vue'
import { infoOf, isOk, type Reply, wordsOf } from '@/api/reply'
import type { OrderRecord, PointsOrderRecord } from '@/api/shopRecords'
import type { ShopName } from '@/api/shops'
import { toast } from '@/kit/dialogs'
import { onVisit } from '@/kit/page'
import { launched } from '@/store/launched'
import { emit, on } from '@/store/events'
import { backOrHome } from '@/store/wayfinding'
import { useGoingOn } from '@/ui/useGoingOn'
import { useTimeLeft } from './useTimeLeft'

type AnyOrder = OrderRecord | PointsOrderRecord

/** One order on its own page. It is asked for anew at every visit, and leaves once its time is over. */
export function useOrder<Order extends AnyOrder>(
  shop: ShopName,
  id: string,
  load: (fields: { uni: string }) => Promise<Reply<Order>>,
  known?: Order,
) {
  const order = shallowRef(known)
  const problem = ref('')
  /** When it closes, or counts as received; the phone's own time. */
  const ends = ref<number>()
  const goOn = useGoingOn()

  function show(now: Order) {
    order.value = now
    const { out_time, receiving_time, _status } = now
    const left = { 0: out_time, 2: receiving_time }[_status._type]
    ends.value = Number(left) > 0 ? Date.now() + Number(left) * 1000 : undefined
  }

  async function ask() {
    await launched
    problem.value = ''
    const reply = await load({ uni: id })
    if (isOk(reply)) {
      show(reply.data)
      emit('orderChanged', { shop, order: reply.data })
    } else if (order.value) toast(wordsOf(reply))
    else problem.value = infoOf(reply) || '订单不存在'
  }
  onVisit(ask)

  onBeforeUnmount(
    on('orderChanged', ({ shop: of, order: changed, gone }) => {
      if (of !== shop || changed.order_id !== id) return
      if (gone) void goOn(backOrHome, { after: 800 })
      else if (changed._status._type !== order.value?._status._type) void ask()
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

  return { order: computed(() => order.value), problem, ask, timeLeft }
}
