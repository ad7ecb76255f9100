import { expect, test } from 'vitest'
import { nextTick } from 'vue'
import { mount } from '../../test/mount'
import { ignoreSecondTaps } from './doubleTap'
import { back, push, topPage } from './navigation'

ignoreSecondTaps()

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
  let time = performance.now()
  for (const pause of pauses) {
    time += pause
    const tap = new MouseEvent('click', { detail: 1, bubbles: true, cancelable: true })
    Object.defineProperty(tap, 'timeStamp', { value: time })
    button.dispatchEvent(tap)
    await nextTick()
  }
  expect(reached).toEqual(reach)
  button.remove()
  await back()
})
