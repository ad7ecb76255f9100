import { firstUser, visitViewCount } from '@/api/counters'
import { siteNow } from '@/api/siteClock'
import { systemName } from '@/kit/device'
import { date } from '@/kit/format'
import { phoneItem } from '@/kit/storage'

export const isKnownPhone = phoneItem<string>('is_new_user')
const lastDay = phoneItem<string>('active_user_time')
const pageViews = phoneItem<number>('viewCount')

/** The site counts its new members' phones, and each day the phones in use. */
export async function countUser() {
  const today = date('Y-m-d', siteNow())
  const isNew = !isKnownPhone.get()
  if (isNew) isKnownPhone.set('1')
  else if (lastDay.get() === today) return
  else lastDay.set(today)
  await firstUser({ platform: systemName, user_type: isNew ? 'new' : 'active' })
}

/** Reports every hundred pages. */
export function countPageView() {
  const count = (pageViews.get() || 1) + 1
  pageViews.set(count === 100 ? 0 : count)
  if (count === 100) void visitViewCount({ type: 'app' })
}
