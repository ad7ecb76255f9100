import { onMounted, type Ref, ref } from 'vue'
import { isOn } from '@/api/reply'
import type { OrderedLine } from '@/api/shopRecords'
import { useBackCloses } from '@/kit/page'
import type { Payable } from '@/store/keptOrders'
import type { DueOrder } from '@/store/openPay'
import { useStore } from '@/store/root'
import { backOrHome, landOn, openOverHome } from '@/store/wayfinding'
import { useGoingOn } from '@/ui/useGoingOn'
import { factsOf, type Road } from './purchaseFacts'

interface Host {
  /** Whether the back end or this app knows the order. */
  isKnown: Ref<boolean>
  /** The bought course, from the record of the school. */
  boughtCourse: () => Partial<OrderedLine['productInfo']> | undefined
  /** Asked when the member leaves before the payment has ended. `false` keeps them here. */
  mayLeave: () => Promise<boolean>
}

/** Leaves the pay page. */
export function useWayOut(order: DueOrder, { isKnown, boughtCourse, mayLeave }: Host) {
  const store = useStore()
  const goOn = useGoingOn()
  /** Whether the page is done: nothing can be paid here any more. */
  const isOver = ref(false)

  async function follow(road: Road, by?: Payable) {
    const { id, is_column } = boughtCourse() ?? {}
    const roads = factsOf(order.purchase).roads(
      { ...order, productId: order.productId ?? id, orderId: by?.orderId ?? order.orderId },
      isOn(is_column),
    )
    const address = roads[road]
    if (!address || !isKnown.value) return backOrHome()
    if (order.purchase !== 'question') return landOn(address)
    // The question is published: the pages below, with its editor, are closed.
    if (!(await store.returnToCertification('rztj6'))) await openOverHome(address)
  }

  let lead: (() => unknown) | undefined
  /** Leaves after a second, so that the member can read the result. "Back" leaves at once. `by`: the order that is paid. */
  function leaveBy(road: Road, by?: Payable) {
    isOver.value = true
    lead = () => {
      lead = undefined
      return follow(road, by)
    }
    void goOn(() => lead?.(), { after: 1000 })
  }

  const onBack = useBackCloses(leave)
  onMounted(onBack.opened)
  async function leave() {
    if (lead) await lead()
    else if (await mayLeave()) await follow('left')
    else onBack.opened()
  }

  return { isOver, leaveBy, leave }
}
