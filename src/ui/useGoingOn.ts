import { shallowRef, watch } from 'vue'
import { toast } from '@/kit/dialogs'
import { wait } from '@/kit/life'
import { topPage } from '@/kit/navigation'
import { usePage } from '@/kit/page'
import { backOrHome } from '@/store/wayfinding'

/**
 * Takes the next step with the member, such as leaving the page. If another page lies above this one by then, it waits
 * until they are back. `after`: waits so many ms first, for them to read a toast; a task that awaits it stays busy.
 */
export function useGoingOn() {
  const page = usePage()
  const next = shallowRef<() => unknown>()
  watch([next, topPage], ([step, top]) => {
    if (!step || top !== page) return
    next.value = undefined
    step()
  })
  return async (step: () => unknown, { after = 0 } = {}) => {
    if (after) await wait(after)
    next.value = step
  }
}

/** For a page that turns out to have nothing to show: tells the member why, and leaves it. */
export function useTurningAway() {
  const goOn = useGoingOn()
  return (why: string, leave: () => unknown = backOrHome) =>
    void goOn(() => {
      toast(why)
      void goOn(leave, { after: 1000 })
    })
}
