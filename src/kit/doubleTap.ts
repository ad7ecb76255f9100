import { question } from './dialogs'
import { topPage } from './navigation'

/** When the finger tapped: a busy phone gets to it later, and perhaps to two taps at once. */
export const tapTime = () => window.event?.timeStamp ?? performance.now()

const shown = () => question.value ?? topPage.value

/** The second half of a double tap must not reach the page or question that the first half has brought up. */
export function ignoreSecondTaps() {
  let first = { time: -1000, x: 0, y: 0, on: shown() }
  const handle = (event: MouseEvent) => {
    const { timeStamp: time, clientX: x, clientY: y, detail } = event
    // A key has no place on the screen.
    if (!detail) return
    const isSecond = time - first.time < 300 && Math.hypot(x - first.x, y - first.y) < 30
    if (isSecond && first.on !== shown()) {
      event.stopPropagation()
      event.preventDefault()
    }
    first = { time, x, y, on: shown() }
  }
  addEventListener('click', handle, true)
}
