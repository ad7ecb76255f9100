import { eventCollect } from '@/api/posts'
import { type Id, wordsOf } from '@/api/reply'
import { tryChange } from '@/ui/tryChange'
import { showCollected } from './shownPosts'

/** Puts an activity among the member's collection or takes it out, on its page and on every card at once. */
export const collectActivity = (event_id: Id, isCollected: boolean) =>
  tryChange(`collected activity ${event_id}`, {
    isOn: () => isCollected,
    show: on => showCollected(event_id, on),
    call: (_, open) => open(eventCollect)({ event_id }),
    isOnAfter: (reply, wanted) =>
      wordsOf(reply) !== '取消收藏成功' && (wanted || wordsOf(reply) === '收藏成功'),
    words: wordsOf,
  })
