import { onBeforeUnmount } from 'vue'

/** Handlers for an element whose long press does something, as long as it `may`. */
export function useLongPress(may: () => boolean, pressed: () => void) {
  let timer: ReturnType<typeof setTimeout> | undefined
  let isPressed = false
  const end = () => clearTimeout(timer)
  onBeforeUnmount(end)
  /** The browser would select the text, or open a menu of its own. */
  const hold = (event: Event) => {
    if (may()) event.preventDefault()
  }
  return {
    pointerdown() {
      end()
      isPressed = false
      if (!may()) return
      timer = setTimeout(() => {
        isPressed = true
        pressed()
      }, 500)
    },
    pointerup: end,
    pointercancel: end,
    pointermove({ movementX, movementY }: PointerEvent) {
      if (Math.abs(movementX) + Math.abs(movementY) > 3) end()
    },
    /** The finger goes up at last: that is no tap on what has appeared below it. */
    touchend(event: Event) {
      if (isPressed) event.preventDefault()
    },
    selectstart: hold,
    contextmenu: hold,
  }
}
