/*
 * Runs tables of inputs and expected results through the formatting functions. The present moment
 * is passed in as an argument and clocks are read as China's, so the results depend neither on the
 * day nor on the zone of the machine.
 */
import { expect, test } from 'vitest'
import {
  addToCount,
  compareVersion,
  cutText,
  date,
  dayInWords,
  formatFileSize,
  parseTime,
  periodInWords,
  readCount,
  shortCount,
  timeInWords,
} from './format'

// The unit is chosen before rounding: 9999 is below 1e4, so it becomes "10k" and not "1w". For
// 1999 there are 19.99 tenths of a thousand, rounded to 20 or cut to 19.
test.each([
  [0, '0', '0', '0'],
  [999, '999', '999', '999'],
  [1000, '1k', '1k', '1.0K'],
  [1999, '2k', '1.9k', '2.0K'],
  [9999, '10k', '9.9k', '10.0K'],
  ['12345', '1.2w', '1.2w', '1.2W'],
  [999_999, '100w', '99.9w', '100.0W'],
  [150_000_000, '1.5b', '1.5b', '1.5B'],
  ['3.5W', '3.5w', '3.5w', '3.5W'],
  [undefined, '', '', ''],
])('count %j is %s, cut %s, even %s', (count, rounded, cut, even) => {
  expect(shortCount(count)).toBe(rounded)
  expect(shortCount(count, 'cut')).toBe(cut)
  expect(shortCount(count, 'even')).toBe(even)
})

test.each([
  ['1.2W', 12_000],
  ['3k', 3000],
  ['56', 56],
  ['1,234', 1234],
  [undefined, 0],
])('count %j is the number %i', (count, number) => expect(readCount(count)).toBe(number))

// What `Number` can't read comes back untouched, and so does a missing count.
test.each([
  ['56', 57],
  ['1.2W', '1.2W'],
  [undefined, undefined],
])('one more than %j is %j', (count, next) => expect(addToCount(count, 1)).toBe(next))

// Both limits belong to the smaller unit: exactly 1024 bytes stay bytes, and exactly 1024
// kilobytes stay kilobytes.
test.each([
  [1024, '1024B'],
  [1536, '1.5KB'],
  [1024 * 1024, '1024.0KB'],
  [5_500_000, '5.2MB'],
])('%i bytes are %s', (bytes, text) => expect(formatFileSize(bytes)).toBe(text))

// Parts compare as numbers, so 10 beats 9. Equal versions give -1, not 0: the result only tells
// whether the first is newer.
test.each([
  ['1.2.10', '1.2.9', 1],
  ['2.0', '1.9.9', 1],
  ['1.9.9', '2.0', -1],
  ['1.2.1', '1.2', 1],
  ['1.2', '1.2.1', -1],
  ['1.2', '1.2', -1],
])('version %s against %s: %i', (a, b, newer) => expect(compareVersion(a, b)).toBe(newer))

/** Clocks in China show this, whatever zone the phone is in. */
const newYear = Date.parse('2025-01-02T03:04:05+08:00')
// Midnight in China is 16:00 UTC of the day before. Missing seconds count as 0, hence 5000 ms
// less, and plain numbers are seconds.
test.each([
  ['2025-01-02 03:04:05', newYear],
  ['2025/1/2 3:04:05', newYear],
  ['2025-01-02 03:04', newYear - 5000],
  ['2025-01-02', Date.parse('2025-01-01T16:00Z')],
  [newYear / 1000, newYear],
  [String(newYear / 1000), newYear],
  ['无限制', NaN],
  ['', NaN],
])('time %j', (text, time) => expect(parseTime(text)).toBe(time))

test('dates', () => {
  expect(date('Y-m-d H:i:s Y年n月j日 G:i', newYear)).toBe('2025-01-02 03:04:05 2025年1月2日 3:04')
  expect(date('Y', NaN)).toBe('')
})

// Days go by the calendar, not by 24 hours: 23:59 of the evening before is already "昨天". The past
// week reaches back less than 8 times 24 hours from 15:30 on March 8, so 14:00 on February 28
// falls out by an hour and a half.
test.each([
  ['2025-03-08 00:05', '上午12:05', '今天', '今天'],
  ['2025-03-08 12:00', '下午12:00', '今天', '今天'],
  ['2025-03-08 13:30', '下午1:30', '今天', '今天'],
  ['2025-03-07 23:59', '昨天 23:59', '昨天', '昨天'],
  ['2025-03-06 09:05', '前天 9:05', '前天', '过去一周'],
  ['2025-03-05 09:05', '2025年3月5日', '2025-03-05', '过去一周'],
  ['2025-02-28 14:00', '2025年2月28日', '2025-02-28', '更早'],
])('%s in words: %s, %s, %s', (written, moment, day, period) => {
  const [time, now] = [parseTime(written), parseTime('2025-03-08 15:30')]
  expect(timeInWords(time, now)).toBe(moment)
  expect(dayInWords(time, now)).toBe(day)
  expect(periodInWords(time, now)).toBe(period)
})

test('a text that is cut at an emoji keeps it whole or leaves it out: half of it no address takes', () => {
  // `encodeURIComponent` throws on half an emoji, so a bad cut would fail here. The emoji is the
  // third sign, though it takes two units of the string's length.
  expect(encodeURIComponent(cutText('散步😀回家', 3, '...'))).toBe(encodeURIComponent('散步😀...'))
  expect(cutText('散步😀', 3, '...')).toBe('散步😀')
})
