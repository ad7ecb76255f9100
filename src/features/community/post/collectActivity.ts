import { getEvent } from '@/api/activities'
import { isOld } from '@/api/asked'
import { eventCollect } from '@/api/posts'
import { isMarked } from '@/api/recordRules'
import type { PostRecord } from '@/api/records'
import { partOf, wordsOf } from '@/api/reply'
import { tryChange } from '@/ui/tryChange'
import { showCollected } from './shownPosts'

/** Puts the activity of a post among the member's collection or takes it out, on its page and on every card at once. */
export function collectActivity(post: PostRecord, isCollected: boolean) {
  const { id = 0, is_collect = post.is_collect } = post.event ?? {}
  return tryChange(`collected activity ${id}`, {
    isOn: () => isCollected,
    show: on => showCollected(id, on),
    isOld: () => is_collect === undefined || isOld(post),
    look: () => partOf(getEvent({ id }), event => isMarked(event, 'collect')),
    call: (_, open) => open(eventCollect)({ event_id: id }),
    isOnAfter: (reply, wanted) =>
      wordsOf(reply) !== '取消收藏成功' && (wanted || wordsOf(reply) === '收藏成功'),
    words: wordsOf,
  })
}
