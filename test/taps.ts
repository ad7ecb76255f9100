import { expect } from 'vitest'
import { type Locator, page } from 'vitest/browser'

/**
 * The app takes two quick taps for one. Here each `click()` is a tap of its own, however fast the machine: the clock
 * that the app reads leaps ahead before it. Only `dblClick()` is a double tap.
 */
let ahead = 0

/** What a test calls after this belongs to another tap. Only tests that call code without a click need it. */
export const nextTap = () => void (ahead += 1000)

const now = performance.now.bind(performance)
performance.now = () => now() + ahead
const stamp = Object.getOwnPropertyDescriptor(Event.prototype, 'timeStamp')?.get
Object.defineProperty(Event.prototype, 'timeStamp', {
  get(this: Event) {
    return stamp?.call(this) + ahead
  },
})
addEventListener('click', ({ isTrusted, detail }) => void (isTrusted && detail < 2 && nextTap()), true)

/** Members tap a sheet once it is there and has the focus. One that is still on its way up may be missed. */
const locators: Locator = Object.getPrototypeOf(page.elementLocator(document.body))
const { click } = locators
locators.click = async function (this: Locator, options) {
  const comingSheets = () => this.elements().map(target => target.closest('.popup:not(.shown)'))
  await expect.poll(comingSheets).toEqual([null])
  return click.call(this, options)
}

/** Does what a tap at that moment would do, however late the machine gets to it. */
export function tapAt<Result>(time: number, task: () => Result) {
  const tap = new MouseEvent('click')
  Object.defineProperty(tap, 'timeStamp', { value: time })
  const done: Result[] = []
  document.addEventListener('click', () => done.push(task()), { once: true })
  document.dispatchEvent(tap)
  return done[0]
}
