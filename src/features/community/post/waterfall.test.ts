/*
 * Checks the cover heights of pictures and videos, and then the places of four cards whose heights
 * rest on them.
 */
import { expect, test } from 'vitest'
import type { PostRecord } from '@/api/records'
import { coverHeight, layWaterfall } from './waterfall'

const picture = (width?: number, height?: number) => ({ type: 1, image: [{ image: 'a.jpg', width, height }] })
const video = (...video_cover_size: number[]) => ({ type: 6, video_id: 1, video_cover_size })

// For 900 by 1000, 34000 / 900 rounds to 38, and 0.38 * 1000 gives 380. A ratio of exactly 4 / 3
// counts as wide for a picture but not for a video.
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

test('each card stands below the shorter column, high enough for its picture and its title', () => {
  const [flat, tall] = [255, 452].map(height => picture(340, height))
  const posts = [
    { ...tall, title: '下班' },
    { ...flat, title: '下班抬头，天空在加班，水壶快要开了' },
    { ...flat, title: '', summary: '下班[Kiss]' },
    { ...flat, title: '下班' },
  ]
  // The first card is (452 + 16) * 0.5 + 21 + 40 = 295 high, so its column goes on at 302 after a
  // gap of 7. The third card finds the other column shorter, at 225.
  const { places, height } = layWaterfall(posts as PostRecord[], 0.5, 16)
  expect(places).toMatchObject([
    { column: 0, top: 0, height: 295, lines: 1 },
    { column: 1, top: 0, height: 218, lines: 2 },
    { column: 1, top: 225, height: 197, lines: 1 },
    { column: 0, top: 302, height: 197, lines: 1 },
  ])
  // The gap below the last card counts too: 302 + 197 + 7.
  expect(height).toBe(506)
})
