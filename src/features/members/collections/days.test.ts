import { expect, test } from 'vitest'
import { dayOf, periodOf } from './days'

const now = new Date(2026, 11, 31, 12).getTime()

test.each([
  [[2026, 11, 31, 0, 0, 0], '今天', '今天'],
  [[2026, 11, 30, 23, 59, 59], '昨天', '昨天'],
  [[2026, 11, 29, 0, 0, 0], '前天', '过去一周'],
  [[2026, 11, 28, 12, 0, 0], '2026-12-28', '过去一周'],
  [[2026, 11, 23, 11, 0, 0], '2026-12-23', '更早'],
] as const)('%o was %s, or %s', ([year, month, date, hour, minute, second], day, period) => {
  const time = new Date(year, month, date, hour, minute, second).getTime()
  expect(dayOf(time, now)).toBe(day)
  expect(periodOf(time, now)).toBe(period)
})
