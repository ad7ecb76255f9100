import { onMounted, type Ref, ref } from 'vue'
import { isOn } from '@/api/reply'
import type { OrderedLine } from '@/api/shopRecords'
import { relaunch } from '@/kit/navigation'
import { useBackCloses } from '@/kit/page'
import type { DueOrder } from '@/store/openPay'
import { useStore } from '@/store/root'
import { backOrHome, landOn } from '@/store/wayfinding'
import { useGoingOn } from '@/ui/useGoingOn'
import { factsOf, type Road } from './purchases'

interface Host {
  /** The back end, or this app, knows of the order. */
  isKnown: Ref<boolean>
  /** Of the school, as its own record has it. */
  boughtCourse: () => Partial<OrderedLine['productInfo']> | undefined
  /** Before anything has ended; a no keeps the member here. */
  mayLeave: () => Promise<boolean>
}

/** How the member gets away from the pay page. */
export function useWayOut(order: DueOrder, { isKnown, boughtCourse, mayLeave }: Host) {
  const store = useStore()
  const goOn = useGoingOn()
  /** Nothing is paid here any more. */
  const isOver = ref(false)

  async function follow(road: Road) {
    const { id, is_column } = boughtCourse() ?? {}
    const roads = factsOf(order.purchase).roads(
      { ...order, productId: order.productId ?? id },
      isOn(is_column),
    )
    const address = roads[road]
    if (!address || !isKnown.value) return backOrHome()
    if (order.purchase !== 'question') return landOn(address)
    // The question is out: the editor that lies below has nothing left to edit.
    if (!(await store.returnToCertification('rztj6'))) await relaunch(address)
  }

  let lead: (() => unknown) | undefined
  /** The member has a moment to read how it ended; "back" leads on at once. */
  function leaveBy(road: Road) {
    isOver.value = true
    lead = () => {
      lead = undefined
      return follow(road)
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
