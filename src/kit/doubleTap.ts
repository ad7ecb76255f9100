import { watch } from 'vue'
import { question } from './dialogs'
import { pageStack, topPage } from './navigation'

/** Taps that follow each other this fast are meant as one. */
const doubleTap = 300
/** Whoever taps on and on because nothing seems to happen is slower, and doesn't look at what comes up meanwhile. */
const impatience = 600
/** A page slides in first: until it stands there, nobody has seen what they would tap. */
const arrival = 500

/** When the finger tapped: a busy phone gets to it later, and perhaps to two taps at once. */
export const tapTime = () => window.event?.timeStamp ?? performance.now()

/** Tells of each tap whether it only goes on with the one before, however many there are. */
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

/** What a tap was meant for. */
const buttonOf = ({ target }: Event) =>
  (target instanceof Element && target.closest('button, a')) || undefined

/** Quick taps belong to the page, question or button where they began: none may reach what has come in its place. */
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
    // A key has no place on the screen.
    if (!detail) return
    const isNew = !began.pages.some(page => page === topPage.value)
    // It may have come back, drawn anew.
    const isGone = button?.isConnected === false && buttonOf(event)?.textContent !== button.textContent
    const pause = isNew || isGone ? impatience : doubleTap
    const isQuick = goesOnWithLast(pause) || (isNew && timeStamp - cameAt < arrival)
    const goesOn = isQuick && Math.hypot(x - place.x, y - place.y) < 30
    place = { x, y }
    if (goesOn && (isGone || began.on !== shown())) {
      event.stopPropagation()
      event.preventDefault()
    }
    // Whoever goes back over several pages taps as often.
    const isBack = !isNew && pageStack.value.length < began.pages.length
    if (!goesOn || isBack) began = now()
    if (!goesOn) button = buttonOf(event)
  }
  addEventListener('click', handle, true)
}
