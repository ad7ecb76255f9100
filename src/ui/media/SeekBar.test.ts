/*
 * Sends pointer events to the bar and collects the values that it tells.
 */
import { expect, test } from 'vitest'
import { mount } from '../../../test/mount'
import SeekBar from './SeekBar.vue'

test('the place that a finger chooses is told when it lets go, unless the touch is cancelled', () => {
  const chosen: number[] = []
  mount(SeekBar, { max: 200, value: 50, onChange: (value: number) => chosen.push(Math.round(value)) })
  const bar = document.querySelector('.seek')
  const track = document.querySelector('.track')?.getBoundingClientRect()
  if (!bar || !track) throw new Error('No bar')
  // `share` is a part of the track's width: 0 is its left end, 1 its right end, and other values
  // lie outside it.
  const touch = (type: string, share: number) =>
    bar.dispatchEvent(new PointerEvent(type, { clientX: track.left + track.width * share, bubbles: true }))

  for (const [end, share] of [
    ['pointerup', 0.5],
    ['pointercancel', 0.7],
    ['pointerup', 3],
    ['pointerup', -1],
  ] as const) {
    touch('pointerdown', 0.1)
    touch('pointermove', share)
    touch(end, share)
  }
  // With a `max` of 200, 0.5 gives 100, while 3 and -1 are held at the ends, 200 and 0. The
  // cancelled touch would have given 140, and the 20 where each touch began is never told.
  expect(chosen).toEqual([100, 200, 0])
})
