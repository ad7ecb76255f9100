/*
 * Plays a real sound file through one button, whose text shows the time and whose name tells what
 * the next tap does.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { mount } from '../../../test/mount'
import reading from '../../../demo/media/reading.mp3?url'
import VoicePlayer from './VoicePlayer.vue'

test('goes on where it was paused', async () => {
  mount(VoicePlayer, { url: reading, time: 65 })
  const bar = page.getByRole('button')
  await expect.element(bar).toHaveTextContent('01:05')
  await bar.click()
  // Any of the first nine seconds will do, since the sound runs on while the test looks.
  await expect.element(bar).toHaveTextContent(/^00:0[1-9]\/01:05/)
  await bar.click()
  await expect.element(bar).toHaveAccessibleName('播放语音')
  const sound = document.querySelector('audio')
  const paused = sound?.currentTime
  expect(sound?.paused).toBe(true)
  await bar.click()
  await expect.element(bar).toHaveAccessibleName('暂停语音')
  // Starting over would put the time below `paused`. Without a sound element, `Infinity` keeps the
  // check from passing.
  expect(sound?.currentTime).toBeGreaterThanOrEqual(paused ?? Infinity)
})
