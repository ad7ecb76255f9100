import { shallowRef, watch } from 'vue'
import { topPage } from '@/kit/navigation'
import { usePage } from '@/kit/page'

/** Takes the member on; should another page lie above by then, once they are back. */
export function useGoingOn() {
  const page = usePage()
  const next = shallowRef<() => unknown>()
  watch([next, topPage], ([step, top]) => {
    if (!step || top !== page) return
    next.value = undefined
    step()
  })
  return (step: () => unknown) => void (next.value = step)
}
