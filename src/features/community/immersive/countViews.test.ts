/*
 * Feeds playing times to the view counter and checks how many views it sends, with the request and
 * the toast replaced by mocks.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { noReply, okReply } from '@/api/reply'
import { countViews } from './countViews'

const { addViewOne, toast } = vi.hoisted(() => ({ addViewOne: vi.fn(), toast: vi.fn() }))
vi.mock('@/api/posts', () => ({ addViewOne }))
vi.mock('@/kit/dialogs', () => ({ toast }))
beforeEach(() => {
  vi.clearAllMocks()
  // Clearing the mocks forgets only their calls, so the successful answer is set anew for each
  // test.
  addViewOne.mockResolvedValue(okReply(''))
})

const duration = 60
// At 60 s the threshold is 6, which must be passed: 6 itself counts nothing, 7 does.
test.each([
  ['not before a tenth', duration, [0, 3, 6], 0],
  ['once a play-through', duration, [5, 7, 8, 30, 59], 1],
  ['again when it begins anew, though never at exactly 0', duration, [7, 59, 0.0004, 5, 7], 2],
  ['not for going back a little', duration, [30, 20, 40], 1],
  ['after 10 s of a long film', 200, [9, 10, 10.2], 1],
  ['not before its length is known', 0, [0], 0],
])('a view counts %s', (_, length, times, views) => {
  const count = countViews(1)
  for (const time of times) count(time, length)
  expect(addViewOne).toHaveBeenCalledTimes(views)
})

test('a refusal is told once', async () => {
  addViewOne.mockResolvedValue(noReply('视频不存在'))
  const count = countViews(1)
  for (const time of [7, 8, 9]) {
    count(time, duration)
    // Lets the refusal be handled between two calls.
    await Promise.resolve()
  }
  await expect.poll(() => toast.mock.calls).toEqual([['视频不存在']])
})
