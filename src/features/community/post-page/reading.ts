import { askedAt, tellsAll, timeOf } from '@/api/asked'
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

/** An activity in the shape of a post. */
export function activityReading(record: EventRecord): Reading {
  const { id, title, content, uid = 0, cover, forum } = record
  const { user = { ...unknownAuthor, uid } } = record
  return {
    // A card tells too little to change what is known.
    ...(tellsAll in record && { [askedAt]: timeOf(record), [tellsAll]: true }),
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

const isPost = (card: PostRecord | EventRecord): card is PostRecord => 'event' in card

/** The activity on a card. Some show its post, whose likes, tips and anonymous comments aren't the activity's. */
function eventOn(card: PostRecord | EventRecord): EventRecord {
  if (!isPost(card)) return card
  const { id, title = '', event, user, cover, image, forum, send_time, reply_count } = card
  return {
    id,
    title,
    ...event,
    uid: user.uid,
    user,
    cover: cover || image?.[0]?.image,
    forum: [forum ?? []].flat()[0],
    create_time: send_time,
    reply: reply_count,
  }
}

/** What the tapped card knows of an activity. */
export function tappedActivity(id: Id): Reading | undefined {
  const tapped = takeHanded('activity', id)
  if (!tapped) return
  const card = activityReading(eventOn(tapped))
  const activity = sharedRecord('activity', card)
  // It may have been collected in a list since the last visit.
  if (card.is_collect !== undefined) setMark(activity, 'collect', isMarked(card, 'collect'))
  return activity
}
