import { deleteCom, threadInfo } from '@/api/posts'
import type { PostRecord } from '@/api/records'
import { type Id, isOk, isSameId } from '@/api/reply'
import { keptUntilLogout } from '@/store/keptUntilLogout'
import { allKnown, drop, known, noteMark, sharedRecord } from '@/store/records'
import { useStore } from '@/store/root'
import { orDone } from '@/ui/orDone'
import { isGone } from '@/ui/tryMark'

/** The record of an activity, and the posts that its cards show. */
const recordsOf = (event_id: Id) =>
  [...allKnown('activity'), ...allKnown('post')].filter(({ event }) => isSameId(event?.id, event_id))

/** Shows on all cards of an activity, and on its page, whether it is collected. Its post is collected separately. */
export function showCollected(event_id: Id, on: boolean) {
  for (const { event } of recordsOf(event_id)) if (event) event.is_collect = on ? 1 : 0
  const activity = known('activity', event_id)
  if (activity) noteMark('activity', activity, 'collect', on)
}

/** Shows the same number of comments on the cards of an activity as on its page. */
export function showReplyCount(event_id: Id, count: number) {
  for (const record of recordsOf(event_id)) record.reply_count = count
}

/** A post as its page has shown it. */
export const seenPost = (id: Id) => keptUntilLogout<PostRecord>(`postRecord-${id}`)

/** Shows an edited post as it is now, and renews the copy that its page keeps. */
export async function renewShownPost(id: Id) {
  const copy = seenPost(id)
  const reply = await threadInfo({ thread_id: id })
  if (isOk(reply)) copy.set(sharedRecord('post', reply.data))
}

/** Deletes a post, takes it out of every list, and renews the number of posts of its author. */
export async function deletePost(fields: Parameters<typeof deleteCom>[0]) {
  const { id } = fields
  const isDeleted = async () => isGone(await threadInfo({ thread_id: id }))
  const reply = await orDone(deleteCom(fields), isDeleted, '删除成功')
  if (!isOk(reply)) return reply
  drop('post', id)
  seenPost(id).drop()
  void useStore().updateUserInfo({ force: true })
  return reply
}
