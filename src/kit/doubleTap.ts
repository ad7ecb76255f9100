import { question } from './dialogs'
import { pageStack, topPage } from './navigation'

/** When the finger tapped: a busy phone gets to it later, and perhaps to two taps at once. */
export const tapTime = () => window.event?.timeStamp ?? performance.now()

const shown = () => question.value ?? topPage.value

/** A page slides in first: until it stands there, nobody has seen what they would tap. */
const arrival = 600
const doubleTap = 300

/** The second half of a double tap must not reach the page or question that the first half has brought up. */
export function ignoreSecondTaps() {
  const now = () => ({ on: shown(), pages: pageStack.value.length })
  let first = { time: -1000, x: 0, y: 0, ...now() }
  const handle = (event: MouseEvent) => {
    const { timeStamp: time, clientX: x, clientY: y, detail } = event
    // A key has no place on the screen.
    if (!detail) return
    const pause = pageStack.value.length > first.pages ? arrival : doubleTap
    const isSecond = time - first.time < pause && Math.hypot(x - first.x, y - first.y) < 30
    if (isSecond && first.on !== shown()) {
      event.stopPropagation()
      event.preventDefault()
    }
    first = { time, x, y, ...now() }
  }
  addEventListener('click', handle, true)
}
