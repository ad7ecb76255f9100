import { siteNow } from './siteClock'

const second = 1000
const day = 86_400 * second

/** The time since a Monday long ago. Days begin at midnight in China, wherever the phone is. */
const sinceMonday = (now: number) => now + 8 * 3600 * second - 4 * day

/** Numbers the days. */
export const siteDay = (now = siteNow()) => Math.floor(sinceMonday(now) / day)
/** The day of the week; 0 is Monday. */
export const weekday = (now = siteNow()) => siteDay(now) % 7

export const secondsOfWeek = (now = siteNow()) =>
  Math.ceil((7 * day - (sinceMonday(now) % (7 * day))) / second)
export const secondsOfDay = (now = siteNow()) => Math.ceil((day - (sinceMonday(now) % day)) / second)
