import { onBeforeUnmount, ref } from 'vue'
import { frame } from './device'

/** Height of the keyboard when it was last up. */
let usual = 0

/** For a bar that stands right above the phone's keyboard. */
export function useKeyboard() {
  /** How much of the app's lower end the keyboard hides, in px; 0 where the page shrinks for it. */
  const height = ref(0)
  const { visualViewport: seen } = window
  let timer: ReturnType<typeof setTimeout> | undefined

  function measure() {
    const end = document.querySelector(frame)?.getBoundingClientRect().bottom ?? 0
    const hidden = seen ? Math.max(0, Math.round(end - seen.offsetTop - seen.height)) : 0
    if (hidden) usual = hidden
    height.value = timer ? Math.max(hidden, usual) : hidden
  }

  for (const change of ['resize', 'scroll']) {
    seen?.addEventListener(change, measure)
    onBeforeUnmount(() => seen?.removeEventListener(change, measure))
  }
  onBeforeUnmount(() => clearTimeout(timer))

  return {
    height,

    /** Call it when a field gets the focus: the room is made before the keyboard has slid in. */
    expect() {
      clearTimeout(timer)
      timer = setTimeout(() => {
        timer = undefined
        measure()
      }, 600)
      measure()
    },
  }
}

export function hideKeyboard() {
  if (document.activeElement instanceof HTMLElement) document.activeElement.blur()
}
