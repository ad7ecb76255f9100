import { siteNow } from '@/api/siteClock'

const second = 1000
const day = 86_400 * second

/** The time since Monday began. Days begin at midnight in China, wherever the phone is. */
const sinceMonday = (now: number) => (now + 8 * 3600 * second - 4 * day) % (7 * day)

/** The day of the week; 0 is Monday. */
export const weekday = (now = siteNow()) => Math.floor(sinceMonday(now) / day)

export const secondsOfWeek = (now = siteNow()) => Math.ceil((7 * day - sinceMonday(now)) / second)
export const secondsOfDay = (now = siteNow()) => Math.ceil((day - (sinceMonday(now) % day)) / second)
