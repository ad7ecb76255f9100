import { expect, test } from 'vitest'
import { mentionTime } from './mentions'

const now = new Date(2025, 2, 8, 15, 30)
test.each([
  [new Date(2025, 2, 8, 0, 5), '上午12:05'],
  [new Date(2025, 2, 8, 12, 0), '下午12:00'],
  [new Date(2025, 2, 8, 13, 30), '下午1:30'],
  [new Date(2025, 2, 7, 23, 59), '昨天 23:59'],
  [new Date(2025, 2, 6, 9, 5), '前天 9:05'],
  [new Date(2025, 2, 5, 9, 5), '2025年3月5日'],
])('a post of %s was written %s', (date, text) => {
  expect(mentionTime(date.getTime() / 1000, now)).toBe(text)
})
