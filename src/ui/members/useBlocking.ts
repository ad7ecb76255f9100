import { ref } from 'vue'
import { blacklist, doBlack } from '@/api/members'
import { type Id, isOk, isRefusal, isSameId, lostReply, okReply, reasonOf, type Reply } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import { onPageShow, usePage } from '@/kit/page'
import { useStore } from '@/store/root'
import { tryChange } from '@/ui/tryChange'
import { unlessLeft } from '@/ui/unlessLeft'
import { singly } from '@/ui/singly'

export const blockingEffects =
  '对方将无法关注、评论或收藏你发布的帖子，无法向你发私信等。对方不会收到被拉黑的通知。'

/** Asks whether the member has blocked somebody. Some sites refuse to send an empty list. */
export async function askBlocked(uid: Id): Promise<Reply<boolean>> {
  const reply = await blacklist()
  if (isRefusal(reply)) return okReply(false)
  return isOk(reply) ? okReply(reply.data.some(blocked => isSameId(blocked.uid, uid))) : reply
}

/** Blocks a member, or ends that. One call does both, so the app asks before each whether they are blocked. */
export function useBlocking(
  member: () => Id | undefined,
  confirm: (isBlocked: boolean) => Promise<boolean>,
  /** The settings where blocked members are found. */
  place: string,
) {
  const store = useStore()
  const isBlocked = ref<boolean>()

  async function look() {
    const uid = member()
    if (!uid || !store.hasLogin) return
    const now = await askBlocked(uid)
    if (isSameId(uid, member())) isBlocked.value = isOk(now) ? now.data : undefined
  }
  // The member may have been blocked on another page.
  onPageShow(look)
  if (usePage().mounted) void look()

  return {
    isBlocked,
    toggle: singly(async () => {
      const uid = member()
      if (!uid || !(await store.checkLogin())) return
      if ((await unlessLeft(look())) === false) return
      if (isBlocked.value === undefined) return toast(reasonOf(lostReply))
      if (!(await confirm(isBlocked.value))) return
      const done = await tryChange(`blocked ${uid}`, {
        isOn: () => !!isBlocked.value,
        show: on => (isBlocked.value = on),
        call: (_, open) => open(doBlack)({ uid }),
        // Has just been done.
        look: undefined,
        words: (_, on) => (on ? `已拉黑，可在【设置-${place}】中查看` : '已移出黑名单'),
      })
      // The back end may have done it all the same.
      if (!done) void look()
    }),
  }
}
