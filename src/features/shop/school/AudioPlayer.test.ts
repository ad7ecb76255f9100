/*
 * Mounts the player with an empty and with a missing address, and checks that it stays put once it
 * has told of the failure.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { mount } from '../../../../test/mount'
import AudioPlayer from './AudioPlayer.vue'

test.each(['', '/site/none/missing.mp3'])(
  'a recording that isn’t there (%j) is asked for once',
  async address => {
    mount(AudioPlayer, { address, title: '第一课' })
    await page.getByText('音频暂时无法播放').findElement()
    await new Promise(resolve => setTimeout(resolve, 300))
    const sound = document.querySelector('audio')
    await new Promise(resolve => setTimeout(resolve, 300))
    // Another element here would mean that the recording had been asked for again.
    expect(document.querySelector('audio')).toBe(sound)
  },
)
