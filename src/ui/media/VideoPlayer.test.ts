/*
 * Plays a real video file in the browser, to check which place a player reports and how two
 * players on one page give way to each other.
 */
import { expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { h } from 'vue'
import wide from '../../../demo/media/wide.mp4?url'
import { mount } from '../../../test/mount'
import VideoPlayer from './VideoPlayer.vue'

test('whoever ends the app while a video plays finds nearly the same place again', async () => {
  const reached = vi.fn()
  mount(VideoPlayer, { post: { video_url: wide }, onReached: reached })
  const video = document.querySelector('video')
  await userEvent.click(document.body)
  video?.click()
  await expect.poll(() => video?.readyState).toBeGreaterThan(1)
  if (video) video.currentTime = 6
  // The place has to be told while the video still runs, as the next check shows: an app that is
  // ended may give no chance to tell it later.
  await expect.poll(() => reached.mock.lastCall?.[0]).toBeGreaterThanOrEqual(6)
  expect(video?.paused).toBe(false)
})

test('one video plays at a time; the next tap pauses it, whoever stopped it before', async () => {
  const player = () => h(VideoPlayer, { post: { video_url: wide } })
  mount(() => [player(), player()])
  const videos = [...document.querySelectorAll('video')]
  // Browsers play nothing before the first real tap.
  await userEvent.click(document.body)
  // Each row is a tap and what plays after it, starting from the state that the row before has
  // left. The third tap starts video 0 again, though the other one had stopped it, and the fourth
  // pauses it.
  for (const [tapped, playing] of [
    [0, [true, false]],
    [1, [false, true]],
    [0, [true, false]],
    [0, [false, false]],
  ] as const) {
    videos[tapped]?.click()
    await expect.poll(() => videos.map(({ paused }) => !paused)).toEqual(playing)
  }
})
