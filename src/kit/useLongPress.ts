import { onBeforeUnmount } from 'vue'

/** Handlers for an element that does something after a long press, if it `may`. */
export function useLongPress(may: () => boolean, pressed: () => void) {
  let timer: ReturnType<typeof setTimeout> | undefined
  let isPressed = false
  const end = () => clearTimeout(timer)
  onBeforeUnmount(end)
  /** Keeps the browser from selecting the text, or opening its own menu. */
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
    /** The end of a long press mustn't count as a tap on what has appeared under the finger. */
    touchend(event: Event) {
      if (isPressed) event.preventDefault()
    },
    selectstart: hold,
    contextmenu: hold,
  }
}
