/*
 * Checks the day arithmetic on both sides of a week's turn.
 */
import { expect, test } from 'vitest'
import { secondsOfDay, secondsOfWeek, weekday } from './siteDays'

test('days and weeks begin at midnight in China', () => {
  const sundayNight = Date.parse('2026-01-04T23:59:00+08:00')
  expect([weekday(sundayNight), secondsOfWeek(sundayNight), secondsOfDay(sundayNight)]).toEqual([6, 60, 60])
  // On the boundary itself the remainder is 0, so a whole week and a whole day are left.
  const monday = Date.parse('2026-01-05T00:00:00+08:00')
  expect([weekday(monday), secondsOfWeek(monday), secondsOfDay(monday)]).toEqual([0, 604_800, 86_400])
})
