import solarLunar from 'solarlunar'
import { siteNow } from '@/api/siteClock'
import { date, parseTime, twoDigits } from '@/kit/format'

/** The day that somebody was born on, and how they say it. */
export interface Birth {
  year: number
  month: number
  day: number
  /** -1: they don't know. */
  hour: number
  isLunar: boolean
}

export const usualBirth: Birth = { year: 1998, month: 10, day: 16, hour: 0, isLunar: false }

const upTo = (last: number, first = 1) =>
  Array.from({ length: last - first + 1 }, (_, index) => first + index)
const branches = [...'子丑寅卯辰巳午未申酉戌亥']

function lunarOf({ year, month, day }: Birth) {
  const lunar = solarLunar.solar2lunar(year, month, day)
  if (lunar === -1) throw new Error(`No lunar date for ${year}-${month}-${day}`)
  return lunar
}

interface Option {
  text: string
  value: string
}
const option = (value: number | string, text: string): Option => ({ value: String(value), text })

/** A leap month follows the one that it is named after. */
function lunarMonths(year: number) {
  const leap = solarLunar.leapMonth(year)
  return upTo(12).flatMap(month => {
    const name = solarLunar.toChinaMonth(month)
    return month === leap ? [option(month, name), option(`+${month}`, `闰${name}`)] : [option(month, name)]
  })
}
const daysOfLunar = (year: number, month: string) =>
  month.startsWith('+') ? solarLunar.leapDays(year) : solarLunar.monthDays(year, Number(month))

function dayOf(time: number) {
  const [year = 0, month = 0, day = 0] = date('Y-m-d', time).split('-').map(Number)
  return { year, month, day }
}

/** What the wheels hold and show: year, month, day and hour. Nobody is born on a day that is still to come. */
export function wheelsOf(birth: Birth, today = siteNow()) {
  const { columns, values } = allWheels(birth, dayOf(today).year)
  const now = allWheels({ ...birth, ...dayOf(today) }, dayOf(today).year).values.slice(0, 3)
  const hasCome = columns.map((column, wheel) => {
    const ends = wheel < now.length && now.slice(0, wheel).every((value, place) => value === values[place])
    return ends ? column.slice(0, column.findIndex(({ value }) => value === now[wheel]) + 1) : column
  })
  return { columns: hasCome, values }
}

function allWheels(birth: Birth, thisYear: number) {
  const { year, month, day, hour, isLunar } = birth
  const hours = (name: (hour: number) => string) => [
    option(-1, '未知'),
    ...upTo(23, 0).map(hour => option(hour, name(hour))),
  ]
  if (!isLunar)
    return {
      columns: [
        upTo(thisYear, Math.min(1950, year)).map(year => option(year, `${year}年`)),
        upTo(12).map(month => option(month, `${month}月`)),
        upTo(solarLunar.solarDays(year, month)).map(day => option(day, `${day}日`)),
        hours(hour => `${hour}点`),
      ],
      values: [year, month, day, hour].map(String),
    }
  const { lYear, lMonth, lDay, isLeap } = lunarOf(birth)
  const lunarMonth = isLeap ? `+${lMonth}` : String(lMonth)
  return {
    columns: [
      // The first days of 1950 lie in the lunar year before.
      upTo(thisYear, 1949).map(year => option(year, `${solarLunar.toChinaYear(year).replace('年', '')}年`)),
      lunarMonths(lYear),
      upTo(daysOfLunar(lYear, lunarMonth)).map(day => option(day, solarLunar.toChinaDay(day))),
      hours(hour => `${hour}时${branches[Math.floor((hour + 1) / 2) % 12]}时`),
    ],
    values: [String(lYear), lunarMonth, String(lDay), String(hour)],
  }
}

/** The date that the wheels show. In a month that is too short it is the last day; a future day becomes today. */
export function readWheels(birth: Birth, values: string[], today = siteNow()): Birth {
  const found = dayUnder(birth, values)
  return parseTime(`${found.year}-${found.month}-${found.day}`) > today
    ? { ...found, ...dayOf(today) }
    : found
}

function dayUnder(birth: Birth, [year = '', month = '', day = '', hour = '']: string[]): Birth {
  const rest = { hour: Number(hour), isLunar: birth.isLunar }
  const [inYear, onDay] = [Number(year), Number(day)]
  if (!birth.isLunar) {
    const days = solarLunar.solarDays(inYear, Number(month))
    return { year: inYear, month: Number(month), day: Math.min(onDay, days), ...rest }
  }
  const isLeap = month.startsWith('+') && solarLunar.leapMonth(inYear) === Number(month)
  const plain = String(Number(month))
  const days = daysOfLunar(inYear, isLeap ? month : plain)
  // The library refuses the 30th of some leap months, but knows where each month begins.
  const first = solarLunar.lunar2solar(inYear, Number(month), 1, isLeap)
  if (first === -1) return birth
  const { cYear, cMonth, cDay } = first
  return { ...dayOf(new Date(cYear, cMonth - 1, cDay + Math.min(onDay, days) - 1).getTime()), ...rest }
}

/** A birth date as the member reads it. */
export function birthText(birth: Birth) {
  const { year, month, day, hour, isLunar } = birth
  const time = hour < 0 ? '' : `${hour}时`
  if (!isLunar) return `(公历)  ${year}年${twoDigits(month)}月${twoDigits(day)}日 ${time}`.trimEnd()
  const { lYear, monthCn, dayCn } = lunarOf(birth)
  return `(农历)${lYear}年${monthCn}${dayCn}${time}`
}

/** A birth date as the back end reads it; each calendar has its own number for an unknown hour. */
export const birthField = ({ year, month, day, hour, isLunar }: Birth) =>
  `${year}-${twoDigits(month)}-${twoDigits(day)} ${hour < 0 && isLunar ? 24 : hour}:00`
