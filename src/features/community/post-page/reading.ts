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

/** The author on cards of activities, which name nobody. */
const unknownAuthor = { nickname: '', avatar: '' }

/** What only the post of an activity has: tips, and comments without a name. Activities are liked by their own id. */
const withoutPost = (id: Id) => ({
  id,
  post_id: id,
  nameless_id: 0,
  is_close_comment: 1 as const,
  is_support_reply_nameless: 0 as const,
  reward_open: 0 as const,
})

/** An activity in the shape of a post. */
export function activityReading(record: EventRecord): Reading {
  const { id, title, content, uid = 0, cover, forum } = record
  const { user = { ...unknownAuthor, uid } } = record
  return {
    ...withoutPost(id),
    type: 13,
    user,
    author_uid: uid,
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
    event: record,
  }
}

/** Some cards of activities show their post, which is liked and collected by itself. */
const postReading = (post: PostRecord, id: Id): Reading => ({
  ...post,
  ...withoutPost(id),
  is_support: undefined,
  support_count: 0,
  is_collect: post.event?.is_collect,
  collect_count: 0,
})
const isPost = (record: PostRecord | EventRecord): record is PostRecord => 'event' in record && !!record.event

/** What the tapped card knows of an activity. */
export function tappedActivity(id: Id): Reading | undefined {
  const tapped = takeHanded('activity', id)
  if (!tapped) return
  const card = isPost(tapped) ? postReading(tapped, id) : activityReading(tapped)
  const activity = sharedRecord('activity', card, 'copy')
  // It may have been collected in a list since the last visit.
  if (card.is_collect !== undefined) setMark(activity, 'collect', isMarked(card, 'collect'))
  return activity
}
