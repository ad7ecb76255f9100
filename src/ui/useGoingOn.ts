import { shallowRef, watch } from 'vue'
import { toast } from '@/kit/dialogs'
import { topPage } from '@/kit/navigation'
import { usePage } from '@/kit/page'
import { backOrHome } from '@/store/wayfinding'

/**
 * Takes the member on; should another page lie above by then, once they are back. What was told before wants to be
 * read: `after` that many milliseconds, and a task that waits for it takes no other tap until then.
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
    if (after) await new Promise(resolve => setTimeout(resolve, after))
    next.value = step
  }
}

/** For a page with nothing to show: leads whoever is still there away, and tells them why. */
export function useTurningAway() {
  const goOn = useGoingOn()
  return (why: string, leave: () => unknown = backOrHome) =>
    void goOn(() => {
      toast(why)
      void goOn(leave, { after: 1000 })
    })
}
