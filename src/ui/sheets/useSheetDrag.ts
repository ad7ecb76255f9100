import { ref, type Ref } from 'vue'

/** A finger pulls a bottom sheet down and lets it drop. What can still scroll up inside it scrolls first. */
export function useSheetDrag(sheet: Ref<HTMLElement | null>, allowed: () => boolean, drop: () => void) {
  /** How far the finger has pulled it, in px. */
  const pulled = ref(0)
  let start: Touch | undefined
  let startedAt = 0

  function scrolledInside(element: EventTarget | null): boolean {
    if (!(element instanceof Element) || element === sheet.value) return false
    return element.scrollTop > 0 || scrolledInside(element.parentElement)
  }

  function touchstart({ touches, target, timeStamp }: TouchEvent) {
    start = allowed() && touches.length === 1 && !scrolledInside(target) ? touches[0] : undefined
    startedAt = timeStamp
  }

  function touchmove(event: TouchEvent) {
    const finger = event.touches[0]
    if (!start || !finger) return
    const down = finger.clientY - start.clientY
    const aside = Math.abs(finger.clientX - start.clientX)
    if (!pulled.value && down <= aside) {
      if (down || aside) start = undefined
      return
    }
    if (event.cancelable) event.preventDefault()
    pulled.value = Math.max(1, down)
  }

  function touchend({ timeStamp }: TouchEvent) {
    const height = sheet.value?.offsetHeight ?? 0
    const speed = pulled.value / (timeStamp - startedAt)
    if (pulled.value > height / 3 || (pulled.value > 30 && speed > 0.5)) drop()
    pulled.value = 0
    start = undefined
  }

  return { pulled, touchstart, touchmove, touchend, touchcancel: touchend }
}
