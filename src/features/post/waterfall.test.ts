/*
 * Checks the height that `coverHeight` gives for pictures and videos of different shapes, with and
 * without known sizes.
 */
import { expect, test } from 'vitest'
import type { PostRecord } from '@/api/records'
import { coverHeight } from './waterfall'

const picture = (width?: number, height?: number) => ({ type: 1, image: [{ image: 'a.jpg', width, height }] })
const video = (...video_cover_size: number[]) => ({ type: 6, video_id: 1, video_cover_size })

// For 900 by 1000, 34,000 / 900 rounds to 38, and 0.38 × 1000 is 380. Exactly 4:3 counts as flat
// for a picture (255) but not for a video (452).
test.each([
  [picture(1000, 1000), 340],
  [picture(900, 1000), 380],
  [picture(1200, 800), 255],
  [picture(1200, 900), 255],
  [picture(600, 1000), 452],
  [picture(), 255],
  [{ type: 1, image: [] }, 0],
  [video(1600, 900), 255],
  [video(1200, 900), 452],
  [{ type: 6 }, 452],
])('%j takes %i rpx of its column', (post, height) => {
  expect(coverHeight(post as PostRecord)).toBeCloseTo(height)
})
