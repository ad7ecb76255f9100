import { firstUser, visitViewCount } from '@/api/counters'
import { systemName } from '@/kit/device'
import { phoneItem } from '@/kit/storage'

export const isKnownPhone = phoneItem<string>('is_new_user')
const lastDay = phoneItem<string>('active_user_time')
const pageViews = phoneItem<number>('viewCount')

/** The site counts its new members' phones, and each day the phones in use. */
export async function reportUser() {
  // Not `toLocaleDateString`: the browser would load rules for it, and hold up the first posts.
  const today = new Date().toDateString()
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
