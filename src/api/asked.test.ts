/*
 * Checks with a faked clock when a record counts as old, and that marks keep rising when the clock
 * goes back.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { askedAt, isOld, nextTime } from './asked'

afterEach(() => vi.useRealTimers())

test('a record is old after a minute, as a copy, and while nobody knows: when the phone’s clock was put back', () => {
  vi.useFakeTimers({ now: Date.now() + 3_600_000 })
  const record = { id: 1, [askedAt]: nextTime() }
  expect([isOld(record), isOld({ ...record }), isOld(JSON.parse(JSON.stringify(record)) as object)]).toEqual([
    false,
    false,
    true,
  ])
  vi.advanceTimersByTime(61_000)
  expect(isOld(record)).toBe(true)
  // Half an hour before the mark: the distance counts in both directions, so 1,800,000 ms is over
  // the limit.
  vi.setSystemTime(record[askedAt] - 1_800_000)
  expect(isOld(record)).toBe(true)
  expect(nextTime()).toBeGreaterThan(record[askedAt])
})
