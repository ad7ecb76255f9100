/*
 * Turns touch events into a distance that the caller can draw while the finger moves, and reports
 * the pull once when the touch ends or is cancelled.
 */
import { ref } from 'vue'

/** Follows a finger that pulls something down. `letGo` hears how far, in px, and how fast, in px a ms. */
export function usePull(
  allowed: (event: TouchEvent) => boolean,
  letGo: (distance: number, speed: number) => void,
) {
  const pulled = ref(0)
  let start: Touch | undefined
  let startedAt = 0

  function touchstart(event: TouchEvent) {
    start = event.touches.length === 1 && allowed(event) ? event.touches[0] : undefined
    startedAt = event.timeStamp
  }

  function touchmove(event: TouchEvent) {
    const finger = event.touches[0]
    if (!start || !finger) return
    const down = finger.clientY - start.clientY
    const aside = Math.abs(finger.clientX - start.clientX)
    // The first real movement decides: 3 px down and 5 aside drops the touch for good.
    if (!pulled.value && down <= aside) {
      if (down || aside) start = undefined
      return
    }
    if (event.cancelable) event.preventDefault()
    // Never 0, which would mean that no pull has begun, even when the finger goes back above its
    // start.
    pulled.value = Math.max(1, down)
  }

  function touchend({ timeStamp }: TouchEvent) {
    if (pulled.value) letGo(pulled.value, pulled.value / (timeStamp - startedAt))
    pulled.value = 0
    start = undefined
  }

  return { pulled, touchstart, touchmove, touchend, touchcancel: touchend }
}
