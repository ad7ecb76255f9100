/*
 * Checks when a failure notice retries by itself, with one notice for a lost answer and one that
 * gives a reason.
 */
import { expect, test, vi } from 'vitest'
import { h } from 'vue'
import { back, push } from '@/kit/navigation'
import { mount } from '../../../test/mount'
import LoadFailure from './LoadFailure.vue'

test('only what got lost is asked for again by itself, and never under another page', async () => {
  const [lost, refused] = [vi.fn(), vi.fn()]
  mount(() => [h(LoadFailure, { onRetry: lost }), h(LoadFailure, { text: '请先登录', onRetry: refused })])
  await push('/packageB/notice/notice')
  dispatchEvent(new Event('online'))
  // An unwanted retry gets time to show up; checking at once would prove nothing.
  await new Promise(resolve => setTimeout(resolve, 100))
  expect(lost).not.toHaveBeenCalled()
  await back()
  await expect.poll(() => lost.mock.calls.length).toBe(1)
  expect(refused).not.toHaveBeenCalled()
})
