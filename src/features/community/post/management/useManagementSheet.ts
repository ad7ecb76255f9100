import { onBeforeUnmount, ref } from 'vue'

/** What lies in the sheet: the menu, or what one of its entries has put in its place. */
type Layer = 'menu' | 'top' | 'essence' | 'points' | 'comments'

/** The sheet while it is open this time: what comes too late for that does nothing. */
export interface Opening {
  show: (layer: Layer) => void
  close: () => void
  /** Leaves time to see what has changed in the menu. */
  closeSoon: () => void
}

export function useManagementSheet(close: () => void) {
  const layer = ref<Layer>('menu')
  let openings = 0
  let timer: ReturnType<typeof setTimeout> | undefined

  function closed() {
    openings++
    clearTimeout(timer)
  }
  onBeforeUnmount(closed)

  return {
    layer,
    closed,

    /** Each action begins with it; the sheet then stays until that one is done. */
    opening(): Opening {
      clearTimeout(timer)
      const asked = openings
      const ifOpen = (act: () => void) => () => void (asked === openings && act())
      return {
        show: next => ifOpen(() => (layer.value = next))(),
        close: ifOpen(close),
        closeSoon: ifOpen(() => (timer = setTimeout(close, 1500))),
      }
    },
  }
}
