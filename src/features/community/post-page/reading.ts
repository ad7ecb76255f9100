import type { EventRecord } from '@/api/activities'
import { isMarked, setMark } from '@/api/recordRules'
import type { PostRecord } from '@/api/records'
import type { Id } from '@/api/reply'
import { takeHanded } from '@/store/opened'
import { sharedRecord } from '@/store/records'

/** What the page shows: a post, or an activity in the shape of one. */
export interface Reading extends PostRecord {
  event?: PostRecord['event'] & Partial<EventRecord>
  /** Set while only its card is known: what cards don't have is still on its way, or didn't come. */
  rest?: 'coming' | 'failed'
}

const isEvent = (record: PostRecord | EventRecord): record is EventRecord => !('post_id' in record)
/** The author on cards of activities, which name nobody. */
const unknownAuthor = { nickname: '', avatar: '' }

/** Turns what came into a `Reading`: cards have the post of an activity, its page gets the activity itself. */
export function toReading(record: PostRecord | EventRecord, eventId?: Id): Reading {
  // Collecting an activity is separate from collecting its post.
  if (!isEvent(record))
    return eventId
      ? { ...record, id: eventId, is_collect: record.event?.is_collect, collect_count: 0 }
      : record
  const { id, title, content, uid = 0, cover, forum } = record
  const { user = { ...unknownAuthor, uid } } = record
  return {
    id,
    post_id: id,
    type: 13,
    user,
    author_uid: uid,
    nameless_id: 0,
    title,
    summary: '',
    content,
    cover,
    forum,
    send_time: record.create_time,
    reply_count: record.reply ?? 0,
    support_count: record.support ?? 0,
    view_count: record.view ?? 0,
    collect_count: record.collect ?? 0,
    is_support: record.is_support,
    is_collect: record.is_collect,
    is_close_comment: 1,
    event: record,
  }
}

/** What the tapped card knows of an activity. */
export function tappedActivity(id: Id): Reading | undefined {
  const tapped = takeHanded('activity', id)
  if (!tapped) return
  const card = toReading(tapped, id)
  const activity = sharedRecord('activity', card, 'copy')
  // It may have been collected in a list since the last visit.
  if (card.is_collect !== undefined) setMark(activity, 'collect', isMarked(card, 'collect'))
  return activity
}
