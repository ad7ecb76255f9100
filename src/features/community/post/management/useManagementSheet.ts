import { onBeforeUnmount, ref } from 'vue'

/** What the sheet shows: the menu, or the form of one of its entries. */
type Layer = 'menu' | 'top' | 'essence' | 'points'

/** One opening of the sheet. Once the sheet has closed, these functions do nothing. */
export interface Opening {
  show: (layer: Layer) => void
  close: () => void
  /** Closes it a moment later, so that the member sees what has changed in the menu. */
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

    /** To be called as an action begins. It stops an earlier `closeSoon`. */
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
