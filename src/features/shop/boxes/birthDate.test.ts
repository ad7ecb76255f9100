import { expect, it } from 'vitest'
import { parseTime } from '@/kit/format'
import { type Birth, birthField, birthText, readWheels, usualBirth, wheelsOf } from './birthDate'

const on = (year: number, month: number, day: number, more: Partial<Birth> = {}): Birth => ({
  ...usualBirth,
  year,
  month,
  day,
  ...more,
})

it('keeps every day on its way to the lunar wheels and back', () => {
  const other = on(1998, 10, 16, { isLunar: true })
  const wrong: string[] = []
  for (const date = new Date(1950, 0, 1); date < new Date(); date.setDate(date.getDate() + 1)) {
    const birth = on(date.getFullYear(), date.getMonth() + 1, date.getDate(), { isLunar: true })
    const { columns, values } = wheelsOf(birth)
    const isThere = columns.every((column, wheel) => column.some(({ value }) => value === values[wheel]))
    if (!isThere || birthField(readWheels(other, values)) !== birthField(birth)) wrong.push(birthField(birth))
  }
  expect(wrong).toEqual([])
})

it.each([
  [
    'a day of a leap month',
    on(1987, 8, 10, { isLunar: true }),
    '(农历)1987年闰六月十六0时',
    '1987-08-10 0:00',
  ],
  [
    'the first day of a month',
    on(1999, 1, 17, { isLunar: true }),
    '(农历)1998年腊月初一0时',
    '1999-01-17 0:00',
  ],
  ['an unknown hour', on(1998, 6, 10, { hour: -1 }), '(公历)  1998年06月10日', '1998-06-10 -1:00'],
  [
    'an unknown lunar hour',
    on(1998, 6, 10, { hour: -1, isLunar: true }),
    '(农历)1998年五月十六',
    '1998-06-10 24:00',
  ],
])('writes %s', (_, birth, text, field) =>
  expect([birthText(birth), birthField(birth)]).toEqual([text, field]),
)

it.each([false, true])('offers no day that is still to come (lunar: %s)', isLunar => {
  const today = parseTime('2026-02-10')
  const birth = readWheels(on(1998, 12, 30, { isLunar }), ['2026', '12', '30', '0'], today)
  expect(birth).toMatchObject({ year: 2026, month: 2, day: 10 })
  const { columns, values } = wheelsOf(birth, today)
  expect(columns.slice(0, 3).map(column => column.at(-1)?.value)).toEqual(values.slice(0, 3))
})

it('gives a month that lacks the day its last one', () => {
  expect(readWheels(on(1998, 1, 31), ['1998', '2', '31', '0'])).toMatchObject({ month: 2, day: 28 })
  // The leap month of 2020 has a day less than the month before it.
  const lunar = on(2020, 5, 22, { isLunar: true })
  expect(birthText(readWheels(lunar, ['2020', '+4', '30', '0']))).toBe('(农历)2020年闰四月廿九0时')
  expect(birthText(readWheels(lunar, ['2021', '+4', '29', '0']))).toBe('(农历)2021年四月廿九0时')
})
