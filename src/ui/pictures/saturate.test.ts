/*
 * Checks saturate on one pixel, whose alpha stays 255.
 */
import { expect, test } from 'vitest'
import { saturate } from './saturate'

// The middle is 125 and the saturation 150 / 250 = 0.6, so 100 turns red into 125 + 75 / 0.6 =
// 250.
test.each([
  [0, [200, 100, 50, 255]],
  [-100, [125, 125, 125, 255]],
  [-50, [163, 113, 88, 255]],
  [100, [250, 83, 0, 255]],
])('colours at %i', (value, changed) =>
  expect([...saturate(new Uint8ClampedArray([200, 100, 50, 255]), value)]).toEqual(changed),
)
