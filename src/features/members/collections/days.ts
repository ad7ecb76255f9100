import { siteNow } from '@/api/siteClock'
import { date, daysAgo } from '@/kit/format'

const day = 86_400_000

/** The name of a day, as in "今天". */
export const dayOf = (time: number, now = siteNow()) =>
  ['今天', '昨天', '前天'][Math.max(0, daysAgo(time, now))] ?? date('Y-m-d', time)

/** The name of a longer time, for what was read long ago. */
export function periodOf(time: number, now = siteNow()) {
  const days = daysAgo(time, now)
  if (days < 2) return days < 1 ? '今天' : '昨天'
  return now - time < 8 * day ? '过去一周' : '更早'
}
