import { watch } from 'vue'
import { question } from './dialogs'
import { pageStack, topPage } from './navigation'

/** Taps that follow each other this fast are meant as one. */
const doubleTap = 300
/** Whoever taps again because nothing seems to happen is slower, and doesn't look at what comes up meanwhile. */
const impatience = 600
/** How long a new page slides in: until then nobody has seen what they would tap. */
const arrival = 500

/** The moment at which the finger tapped. A busy phone tells the app later, and perhaps of two taps at once. */
export const tapTime = () => window.event?.timeStamp ?? performance.now()

/** Gives a function to call at each tap: true when the tap follows the last one so fast that both are meant as one. */
export function followTaps() {
  let last = -Infinity
  return (pause = doubleTap) => {
    const time = tapTime()
    const goesOn = time - last < pause
    last = time
    return goesOn
  }
}

const shown = () => question.value ?? topPage.value

/** The button or link that was tapped. */
const buttonOf = ({ target }: Event) =>
  (target instanceof Element && target.closest('button, a')) || undefined

/** Quick taps are meant for the page, question or button that the first one hit: none may reach what replaces it. */
export function ignoreSecondTaps() {
  const now = () => ({ on: shown(), pages: pageStack.value })
  let began = now()
  let button: Element | undefined
  let place = { x: -100, y: -100 }
  let cameAt = -Infinity
  watch(topPage, () => (cameAt = performance.now()), { flush: 'sync' })

  const goesOnWithLast = followTaps()
  function handle(event: MouseEvent) {
    const { timeStamp, clientX: x, clientY: y, detail } = event
    // A click by keyboard has no place on the screen.
    if (!detail) return
    const isNew = !began.pages.some(page => page === topPage.value)
    // A button that was only drawn anew has the same text.
    const isGone = button?.isConnected === false && buttonOf(event)?.textContent !== button.textContent
    const pause = isNew || isGone ? impatience : doubleTap
    const isQuick = goesOnWithLast(pause) || (isNew && timeStamp - cameAt < arrival)
    const goesOn = isQuick && Math.hypot(x - place.x, y - place.y) < 30
    place = { x, y }
    if (goesOn && (isGone || began.on !== shown())) {
      event.stopPropagation()
      event.preventDefault()
    }
    // Going back over several pages takes several quick taps, and each of them counts.
    const isBack = !isNew && pageStack.value.length < began.pages.length
    if (!goesOn || isBack) began = now()
    if (!goesOn) button = buttonOf(event)
  }
  addEventListener('click', handle, true)
}
