import { type Certificate, type EventRecord, getCheckCode, myEvent } from '@/api/activities'
import { type Id, isOk } from '@/api/reply'
import { siteNow } from '@/api/siteClock'
import { parseTime } from '@/kit/format'
import { keptUntilLogout } from '@/store/keptUntilLogout'
import { watchMember } from '@/api/session'
import pages from './pages'

export type OwnList = 'enroll' | 'collect' | 'my_event'
export const seenActivities = (type: OwnList) => keptUntilLogout<EventRecord[]>(`activities-${type}`)
export const seenTicket = (id: Id) => keptUntilLogout<Certificate>(`ticket-${id}`)

/**
 * Stores the tickets of coming activities on the phone, and loads the pages that lead to them: at the door there may be
 * no network.
 */
export async function keepTickets(activities: Pick<EventRecord, 'id' | 'end_time'>[]) {
  void pages['packageC/activity/my_activity'].component()
  void pages['packageC/activity/apply_certificate'].component()
  const isSame = watchMember()
  for (const { id, end_time } of activities) {
    if (!isSame()) return
    const copy = seenTicket(id)
    if (copy.get() || parseTime(end_time) < siteNow()) continue
    const reply = await getCheckCode({ event_id: id })
    if (isOk(reply)) copy.set(reply.data)
  }
}

/** Stores the ticket of a new enrolment, and the list in 我的活动 from which it opens without a network. */
export async function keepNewTicket(id: Id) {
  await keepTickets([{ id }])
  const copy = seenActivities('enroll')
  const reply = await myEvent({ type: 'enroll', limit: 10 })
  if (isOk(reply)) copy.set(reply.data.data ?? [])
}
