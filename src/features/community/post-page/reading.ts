import type { EventRecord } from '@/api/activities'
import { isMarked, setMark } from '@/api/recordRules'
import type { PostRecord } from '@/api/records'
import type { Id } from '@/api/reply'
import { known, sharedRecord } from '@/store/records'

/** What the page shows: a post, or an activity in the shape of one. */
export interface Reading extends PostRecord {
  event?: PostRecord['event'] & Partial<EventRecord>
  /** Whether the part that cards don't have is still on its way, or got lost. */
  rest?: 'coming' | 'lost'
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

/** What is known of a post before the back end answers: from cards, and from the copy of an earlier visit. */
export function knownPost(id: Id, copy?: PostRecord | EventRecord): Reading | undefined {
  const card: Reading | undefined = known('post', id)
  if (!card) return copy && sharedRecord('post', toReading(copy), 'copy')
  // Cards may have only the summary of a long text.
  card.content ??= card.summary && copy?.content
  card.rest = card.content || !card.summary ? undefined : 'coming'
  return card
}

/** The same for an activity. Its cards tell only a part. */
export function knownActivity(
  id: Id,
  card?: PostRecord | EventRecord,
  copy?: PostRecord | EventRecord,
): Reading | undefined {
  const tapped = card && toReading(card, id)
  if (!copy)
    return tapped && sharedRecord<'activity', Reading>('activity', { ...tapped, rest: 'coming' }, 'copy')
  const reading = toReading(copy, id)
  // The activity may have been collected in a list since that visit.
  if (tapped?.is_collect !== undefined) setMark(reading, 'collect', isMarked(tapped, 'collect'))
  return sharedRecord('activity', reading, 'copy')
}
