import { eventCollect } from '@/api/activities'
import { type Id, wordsOf } from '@/api/reply'
import { isOnAfter, tryChange } from '@/ui/tryChange'
import { showCollected } from './shownPosts'

/** Puts an activity among the member's collection or takes it out, on its page and on every card at once. */
export async function collectActivity(event_id: Id, isCollected: boolean) {
  const reply = await tryChange(`collected activity ${event_id}`, {
    isOn: () => isCollected,
    show: on => showCollected(event_id, on),
    call: () => eventCollect({ event_id }),
    words: wordsOf,
  })
  if (reply) showCollected(event_id, isOnAfter(reply, '收藏', !isCollected))
}
