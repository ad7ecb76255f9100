import type { EventRecord } from '@/api/event'
import type { PostRecord } from '@/api/records'
import type { Flag, Id } from '@/api/reply'

/** What the page shows: a post, or an activity in the shape of one. */
export interface Reading extends PostRecord {
  event?: PostRecord['event'] & Partial<EventRecord>
}

export const isSet = (flag: Flag | boolean | undefined) => Boolean(Number(flag ?? 0))

/** Likes or collects, or takes that back. */
export function flip(record: Reading, mark: 'support' | 'collect') {
  const on = !isSet(record[`is_${mark}`])
  record[`is_${mark}`] = on ? 1 : 0
  record[`${mark}_count`] = Number(record[`${mark}_count`] ?? 0) + (on ? 1 : -1)
}

/** What the member did while the record was on its way isn't in it yet. */
export function keepTaps(fresh: Reading, asked: Reading, now: Reading) {
  for (const mark of ['support', 'collect'] as const) {
    const on = isSet(now[`is_${mark}`])
    if (on !== isSet(asked[`is_${mark}`]) && on !== isSet(fresh[`is_${mark}`])) flip(fresh, mark)
  }
  if (!isSet(asked.user.is_follow) && isSet(now.user.is_follow)) fresh.user.is_follow = 1
}

const isEvent = (record: PostRecord | EventRecord): record is EventRecord => !('post_id' in record)

/** Cards hand over the post of an activity, its own page gets the activity itself. */
export function toReading(record: PostRecord | EventRecord, eventId?: Id): Reading {
  // An activity is collected by itself, apart from its post.
  if (!isEvent(record))
    return eventId ? { ...record, is_collect: record.event?.is_collect, collect_count: 0 } : record
  const { id, title, content, user, uid, cover, forum } = record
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
    reply_count: Number(record.reply ?? 0),
    support_count: Number(record.support ?? 0),
    view_count: Number(record.view ?? 0),
    collect_count: Number(record.collect ?? 0),
    is_support: record.is_support,
    is_collect: record.is_collect,
    is_close_comment: 1,
    event: record,
  }
}
