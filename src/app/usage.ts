import { firstUser, visitViewCount } from '@/api/counters'
import { systemName } from '@/kit/device'
import { getItem, setItem } from '@/kit/storage'

/** The site counts its new members' phones, and each day the phones in use. */
export async function reportUser() {
  // Not `toLocaleDateString`: the browser would load rules for it, and hold up the first posts.
  const today = new Date().toDateString()
  const isNew = !getItem('is_new_user')
  if (isNew) setItem('is_new_user', '1')
  else if (getItem('active_user_time') === today) return
  else setItem('active_user_time', today)
  await firstUser({ platform: systemName, user_type: isNew ? 'new' : 'active' })
}

/** Reports every hundred pages. */
export function countPageView() {
  const count = (getItem('viewCount') || 1) + 1
  setItem('viewCount', count === 100 ? 0 : count)
  if (count === 100) void visitViewCount({ type: 'app' })
}
