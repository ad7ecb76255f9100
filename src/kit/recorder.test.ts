/*
 * Records a generated tone instead of a microphone and checks that the finished file has a
 * plausible length and decodes to a loud sound.
 */
import { expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { fileAt } from './files'
import { record } from './recorder'

test('a voice comes out as it went in, also on iPhones, which can’t decode what their own recorder writes', async () => {
  vi.stubGlobal('MediaRecorder', undefined)
  // Browsers play nothing before the first real tap.
  await userEvent.click(document.body)
  const context = new AudioContext()
  const microphone = context.createMediaStreamDestination()
  const voice = context.createOscillator()
  voice.connect(microphone)
  voice.start()
  vi.spyOn(navigator.mediaDevices, 'getUserMedia').mockResolvedValue(microphone.stream)

  const finish = await record()
  await new Promise(resolve => setTimeout(resolve, 1500))
  const { file, time } = await finish()
  // Below the 1.5 seconds waited, as the recorder collects sound in whole blocks.
  expect(time).toBeGreaterThan(1)
  const sound = await context.decodeAudioData(await (await fileAt(file)).arrayBuffer())
  // The oscillator's sine swings between -1 and 1, so a peak above 0.9 rules out silence.
  expect(sound.getChannelData(0).some(sample => sample > 0.9)).toBe(true)
})
