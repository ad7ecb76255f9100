import { type Certificate, type EventRecord, getCheckCode, myEvent } from '@/api/activities'
import { type Id, isOk } from '@/api/reply'
import { siteNow } from '@/api/siteClock'
import { parseTime } from '@/kit/format'
import { keptUntilLogout } from '@/store/keptUntilLogout'
import { watchMember } from '@/api/tokens'
import pages from './pages'

/** Under this name the phone keeps a ticket: at the door there may be no network. */
export const ticketName = (id: Id) => `ticket-${id}`

/** And under this one the activities that lead to them. */
export const activitiesName = (type: string) => `activities-${type}`

/** Has the phone keep the tickets of what is still to come, and the pages that lead to them. */
export async function keepTickets(activities: Pick<EventRecord, 'id' | 'end_time'>[]) {
  void pages['packageC/activity/my_activity'].component()
  void pages['packageC/activity/apply_certificate'].component()
  const isSame = watchMember()
  for (const { id, end_time } of activities) {
    if (!isSame()) return
    const copy = keptUntilLogout<Certificate>(ticketName(id))
    if (copy.get() || parseTime(end_time) < siteNow()) continue
    const reply = await getCheckCode({ event_id: id })
    if (isOk(reply)) copy.set(reply.data)
  }
}

/** For whoever has just enrolled: without a network 我的活动 leads to the ticket, too. */
export async function keepNewTicket(id: Id) {
  await keepTickets([{ id }])
  const copy = keptUntilLogout<EventRecord[]>(activitiesName('enroll'))
  const reply = await myEvent({ type: 'enroll', limit: 10 })
  if (isOk(reply)) copy.set(reply.data.data ?? [])
}
