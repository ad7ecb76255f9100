import { setMark } from '@/api/recordRules'
import type { PostRecord } from '@/api/records'
import { threadInfo } from '@/api/posts'
import { type Id, isOk, isSameId } from '@/api/reply'
import { storageCache } from '@/api/storageCache'
import { keptUntilLogout } from '@/store/keptUntilLogout'
import { allKnown, drop, lay } from '@/store/records'
import { useStore } from '@/store/root'

/** An activity's own record, and the posts by which cards know it. */
const recordsOf = (event_id: Id) =>
  [...allKnown('activity'), ...allKnown('post')].filter(({ event }) => isSameId(event?.id, event_id))

/** The cards of an activity tell the same as its own page. */
export function showCollected(event_id: Id, on: boolean) {
  for (const record of recordsOf(event_id)) {
    setMark(record, 'collect', on)
    if (record.event) record.event.is_collect = on ? 1 : 0
  }
}

/** Cards tell the same number of comments as the activity's own page. */
export function showReplyCount(event_id: Id, count: number) {
  for (const record of recordsOf(event_id)) record.reply_count = count
}

/** Brings a post that was edited up to date, what its own page remembers included. */
export async function renewShownPost(id: Id) {
  const copy = keptUntilLogout<{ postDetail: PostRecord }>(`post-${id}`)
  const reply = await threadInfo({ thread_id: id })
  if (isOk(reply)) copy.add({ postDetail: lay('post', reply.data, 'page') })
}

/** A post was deleted: it goes from every list, and its author has one less. */
export function dropPost(id: Id) {
  // Stored first pages would bring it back.
  storageCache.removeAllListCache()
  drop('post', id)
  void useStore().updateUserInfo({ force: true })
}
