/*
 * Checks how a post's age picks its wording: half of the day for today, then yesterday, the day
 * before, and the bare date.
 */
import { expect, test } from 'vitest'
import { parseTime } from '@/kit/format'
import { mentionTime } from './mentions'

const now = parseTime('2025-03-08 15:30')
test.each([
  ['2025-03-08 00:05', '上午12:05'],
  ['2025-03-08 12:00', '下午12:00'],
  ['2025-03-08 13:30', '下午1:30'],
  ['2025-03-07 23:59', '昨天 23:59'],
  ['2025-03-06 09:05', '前天 9:05'],
  ['2025-03-05 09:05', '2025年3月5日'],
])('a post of %s was written %s', (time, text) => {
  // The post's time goes in divided by 1000, `now` doesn't.
  expect(mentionTime(parseTime(time) / 1000, now)).toBe(text)
})
