import type { EventRecord } from '@/api/activities'
import { isMarked, setMark } from '@/api/recordRules'
import type { PostRecord } from '@/api/records'
import type { Id } from '@/api/reply'

/** What the page shows: a post, or an activity in the shape of one. */
export interface Reading extends PostRecord {
  event?: PostRecord['event'] & Partial<EventRecord>
  /** What a card doesn't tell is still on its way, or got lost. */
  rest?: 'coming' | 'lost'
}

/** What the member did while the record was on its way isn't in it yet. */
export function keepTaps(fresh: Reading, asked: Reading, now: Reading) {
  for (const mark of ['support', 'collect'] as const) {
    const on = isMarked(now, mark)
    if (on !== isMarked(asked, mark)) setMark(fresh, mark, on)
  }
  if (!Number(asked.user.is_follow) && Number(now.user.is_follow)) fresh.user.is_follow = 1
}

const isEvent = (record: PostRecord | EventRecord): record is EventRecord => !('post_id' in record)
/** Cards of activities name nobody. */
const somebody = { nickname: '', avatar: '' }

/** Cards hand over the post of an activity, its own page gets the activity itself. */
export function toReading(record: PostRecord | EventRecord, eventId?: Id): Reading {
  // An activity is collected by itself, apart from its post.
  if (!isEvent(record))
    return eventId ? { ...record, is_collect: record.event?.is_collect, collect_count: 0 } : record
  const { id, title, content, uid = 0, cover, forum } = record
  const { user = { ...somebody, uid } } = record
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

/** What shows until the back end has answered: what the tapped card knows, and the copy that an earlier visit left. */
export function knownReading(
  card: PostRecord | EventRecord | undefined,
  copy: PostRecord | EventRecord | undefined,
  eventId?: Id,
): Reading | undefined {
  const tapped = card && toReading(card, eventId)
  // Cards tell a part of an activity, and of a long text its summary.
  const tellsAll = tapped && !eventId && (tapped.content || !tapped.summary)
  if (!copy || tellsAll) return tapped && { ...tapped, rest: tellsAll ? undefined : 'coming' }
  const reading = toReading(copy, eventId)
  // Since then it may have been collected in a list.
  if (tapped?.is_collect !== undefined) setMark(reading, 'collect', isMarked(tapped, 'collect'))
  return reading
}
