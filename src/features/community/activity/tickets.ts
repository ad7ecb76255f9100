import { type Certificate, type EventRecord, getCheckCode } from '@/api/activities'
import { type Id, isOk } from '@/api/reply'
import { parseTime } from '@/kit/format'
import { keptCopy } from '@/store/keptCopy'
import { watchMember } from '@/store/member'
import pages from './pages'

/** Under this name the phone keeps a ticket: at the door there may be no network. */
export const ticketName = (id: Id) => `ticket-${id}`

/** Has the phone keep the tickets of what is still to come, and the pages that lead to them. */
export async function keepTickets(activities: Pick<EventRecord, 'id' | 'end_time'>[]) {
  void pages['packageC/activity/my_activity']()
  void pages['packageC/activity/apply_certificate']()
  const isSame = watchMember()
  for (const { id, end_time } of activities) {
    if (!isSame()) return
    const copy = keptCopy<Certificate>(ticketName(id))
    if (copy.get() || parseTime(end_time) < Date.now()) continue
    const reply = await getCheckCode({ event_id: id })
    if (isOk(reply)) copy.set(reply.data)
  }
}
