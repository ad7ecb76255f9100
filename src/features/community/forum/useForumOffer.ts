/*
 * Offers the kinds of post that both the forum's type and the member's rights allow, recomputed
 * when either changes.
 */
import { computed } from 'vue'
import type { ForumRecord } from '@/api/records'
import { isOn } from '@/api/reply'
import { useStore } from '@/store/root'
import { writingKinds } from '@/ui/publishing/postKinds'
import type { PublishOffer } from '@/ui/publishing/publishTiles'

/** What the member may publish in a forum. */
export function useForumOffer(forum: () => ForumRecord) {
  const store = useStore()
  return computed<PublishOffer>(() => {
    const { id, name, logo, type } = forum()
    // A type may list several kinds: "1,6" takes 1 and 6. Without a type no kind matches.
    const taken = String(type ?? '').split(',')
    const { send_thread, send_weibo, send_video, sendAnswer } = store.userPower
    // Keyed by kind; 11 needs no right of its own.
    const rights = { 1: send_thread, 2: send_weibo, 6: send_video, 11: 1, 12: sendAnswer }
    return {
      kinds: writingKinds.filter(kind => taken.includes(String(kind)) && isOn(rights[kind])),
      fid: String(id),
      fname: name,
      logo,
    }
  })
}
