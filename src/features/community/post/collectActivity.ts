import { eventCollect } from '@/api/activities'
import type { PostRecord } from '@/api/records'
import { type Id, wordsOf } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import { leftOn, tryChange } from '@/ui/tryChange'
import { showCollected } from './shownPosts'

/** Puts an activity among the member's collection or takes it out, on its page and on every card at once. */
export async function collectActivity(post: PostRecord, event_id: Id, isCollected: boolean) {
  const show = (on: boolean) => showCollected(post, on)
  const reply = await tryChange(show, !isCollected, eventCollect({ event_id }))
  if (!reply) return
  toast(wordsOf(reply))
  show(leftOn(reply, '收藏', !isCollected))
}
