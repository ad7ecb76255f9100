/*
 * Sends made-up clicks with chosen times and places through the window's capturing listener, and
 * records which ones still reach a handler. That listener is installed once and remembers the last
 * tap across tests, so the tests keep apart by place.
 */
import { beforeEach, expect, test } from 'vitest'
import { nextTick } from 'vue'
import { mount } from '../../test/mount'
import { ignoreSecondTaps } from './doubleTap'
import { back, push, topPage } from './navigation'

ignoreSecondTaps()

/** Each test taps in a place of its own, so that its first tap isn't taken for another test's second one. */
let place = 0
// Taps belong together only within 30 pixels, so a step of 100 separates the tests even where
// their times overlap.
beforeEach(() => void (place += 100))

function tapOn(target: Element, time: number) {
  // With a `detail` of 0 the click would pass for one by keyboard and be let through unjudged.
  const tap = new MouseEvent('click', { detail: 1, clientX: place, bubbles: true, cancelable: true })
  // An event's own time can't be assigned, so a property on the object hides it.
  Object.defineProperty(tap, 'timeStamp', { value: time })
  target.dispatchEvent(tap)
}

// Each pause counts from the tap before, even an ignored one. The impatient taps come 350, 700 and
// 1150 ms after the first, yet no gap reaches 600, so all three are dropped; a single gap of 700
// gets through.
test.each([
  { taps: 'three quick taps', pauses: [0, 250, 250], reach: ['test/page'] },
  { taps: 'impatient taps', pauses: [0, 350, 350, 450], reach: ['test/page'] },
  { taps: 'a tap on what has only just slid in', pauses: [0, 450], reach: ['test/page'] },
  {
    taps: 'a tap on what one has seen',
    pauses: [0, 700],
    reach: ['test/page', 'packageA/about-us/about-us'],
  },
])('$taps: a page that has come by then gets only what was meant for it', async ({ pauses, reach }) => {
  mount({ render: () => undefined })
  const reached: unknown[] = []
  const button = document.createElement('button')
  button.onclick = () => {
    reached.push(topPage.value?.route)
    if (reached.length === 1) void push('/packageA/about-us/about-us')
  }
  document.body.append(button)
  // Starts at the real clock, because the arrival of a page is noted with `performance.now()` and
  // compared with these times.
  let time = performance.now()
  for (const pause of pauses) {
    time += pause
    tapOn(button, time)
    await nextTick()
  }
  expect(reached).toEqual(reach)
  button.remove()
  await back()
})

test('quick taps on a button that goes away reach nothing that lay below it', () => {
  const [card, button] = [document.createElement('div'), document.createElement('button')]
  const reached: string[] = []
  card.onclick = () => reached.push('card')
  button.onclick = event => {
    event.stopPropagation()
    reached.push('button')
    button.remove()
  }
  card.append(button)
  document.body.append(card)
  tapOn(button, 5000)
  // The button is gone, so the limit is 600 ms: the gaps of 400 and 400 are swallowed, the last
  // one of 700 reaches the card.
  for (const time of [5400, 5800, 6500]) tapOn(card, time)
  expect(reached).toEqual(['button', 'card'])
  card.remove()
})
