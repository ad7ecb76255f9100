import { eventCollect } from '@/api/activities'
import type { PostRecord } from '@/api/records'
import { type Id, infoOf, wordsOf } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import { tryChange } from '@/ui/tryChange'
import { showCollected } from './shownPosts'

/** Puts an activity among the member's collection or takes it out, on its page and on every card at once. */
export async function collectActivity(post: PostRecord, event_id: Id, isCollected: boolean) {
  let collected = isCollected
  const flip = () => showCollected(post, (collected = !collected))
  const reply = await tryChange(flip, eventCollect({ event_id }))
  if (!reply) return
  toast(wordsOf(reply))
  // The back end turns it over from what it was there, and tells only in words what it is now.
  if (collected === infoOf(reply).includes('取消')) flip()
}
