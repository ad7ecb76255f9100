/*
 * Names past times by dayOf and periodOf against a fixed now.
 */
import { expect, test } from 'vitest'
import { parseTime } from '@/kit/format'
import { dayOf, periodOf } from './days'

/**
 * Seen from noon, the 23rd at 11:00 is eight days and an hour ago, just too old for 过去一周.
 */
const now = parseTime('2026-12-31 12:00')

test.each([
  ['2026-12-31 00:00:00', '今天', '今天'],
  ['2026-12-30 23:59:59', '昨天', '昨天'],
  ['2026-12-29 00:00:00', '前天', '过去一周'],
  ['2026-12-28 12:00:00', '2026-12-28', '过去一周'],
  ['2026-12-23 11:00:00', '2026-12-23', '更早'],
])('%s was %s, or %s', (written, day, period) => {
  const time = parseTime(written)
  expect(dayOf(time, now)).toBe(day)
  expect(periodOf(time, now)).toBe(period)
})
