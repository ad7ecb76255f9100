import { siteNow } from '@/api/siteClock'
import { date, daysAgo } from '@/kit/format'

const day = 86_400_000

/** What a day is called. */
export const dayOf = (time: number, now = siteNow()) =>
  ['今天', '昨天', '前天'][Math.max(0, daysAgo(time, now))] ?? date('Y-m-d', time)

/** And roughly. */
export function periodOf(time: number, now = siteNow()) {
  const days = daysAgo(time, now)
  if (days < 2) return days < 1 ? '今天' : '昨天'
  return now - time < 8 * day ? '过去一周' : '更早'
}
