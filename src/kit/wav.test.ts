/*
 * Writes one second of a tone with `wavOf` and has the browser's own decoder read it back.
 */
import { expect, test } from 'vitest'
import { wavOf } from './wav'

test('a recording sounds as it was, whatever the player', async () => {
  const rate = 16_000
  // The first half swings to 1.5, beyond what a sample may be; the second half stays within.
  const tone = Float32Array.from(
    { length: rate },
    (_, index) => Math.sin(index / 8) * (index < 8000 ? 1.5 : 0.5),
  )
  const file = await wavOf(tone, rate).arrayBuffer()
  const sound = await new OfflineAudioContext(1, 1, rate).decodeAudioData(file)
  expect(sound.duration).toBe(1)
  const played = sound.getChannelData(0)
  // Too loud a sound is cut, and doesn't turn into noise.
  expect(Math.max(...played.slice(0, 8000))).toBeCloseTo(1, 3)
  expect(played[12_000]).toBeCloseTo(tone[12_000], 3)
})
