import { topPage } from './navigation'

/** The second half of a double tap must not reach the page that the first half has brought up. */
export function ignoreSecondTaps() {
  let first = { time: -1000, x: 0, y: 0, page: topPage.value }
  const handle = (event: MouseEvent) => {
    const { timeStamp: time, clientX: x, clientY: y, detail } = event
    // A key has no place on the screen.
    if (!detail) return
    const isSecond = time - first.time < 300 && Math.hypot(x - first.x, y - first.y) < 30
    if (isSecond && first.page !== topPage.value) {
      event.stopPropagation()
      event.preventDefault()
    }
    first = { time, x, y, page: topPage.value }
  }
  addEventListener('click', handle, true)
}
