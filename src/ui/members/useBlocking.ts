import { ref } from 'vue'
import { blacklist, doBlack } from '@/api/members'
import { type Id, isOk, isSameId, reasonOf } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import { onPageShow } from '@/kit/page'
import { useStore } from '@/store/root'
import { tryChange } from '@/ui/tryChange'
import { withSpinner } from '@/ui/withSpinner'
import { singly } from '@/ui/singly'

export const blockingEffects =
  '对方将无法关注、评论或收藏你发布的帖子，无法向你发私信等。对方不会收到被拉黑的通知。'

/** Blocks a member, or ends that. One call does both, so the app must know first whether they are blocked. */
export function useBlocking(
  member: () => Id | undefined,
  confirm: (isBlocked: boolean) => Promise<boolean>,
  /** The settings where blocked members are found. */
  place: string,
) {
  const store = useStore()
  const isBlocked = ref<boolean>()

  async function ask() {
    isBlocked.value = undefined
    const reply = await blacklist()
    const asked = member()
    if (isOk(reply) && asked) isBlocked.value = reply.data.some(({ uid }) => isSameId(uid, asked))
    return reply
  }
  let asking: ReturnType<typeof ask> | undefined
  const look = () => (asking ??= ask().finally(() => (asking = undefined)))
  // The member may have been blocked on another page.
  onPageShow(() => store.hasLogin && member() && void look())

  return {
    isBlocked,
    toggle: singly(async () => {
      const uid = member()
      if (!uid || !(await store.checkLogin())) return
      const known = isBlocked.value === undefined && (await withSpinner(look()))
      if (known && !isOk(known)) return toast(reasonOf(known))
      if (!(await confirm(!!isBlocked.value))) return
      const done = await tryChange(`blocked ${uid}`, {
        isOn: () => !!isBlocked.value,
        show: on => (isBlocked.value = on),
        call: (_, open) => open(doBlack)({ uid }),
        words: (_, on) => (on ? `已拉黑，可在【设置-${place}】中查看` : '已移出黑名单'),
      })
      // The back end may have done it all the same.
      if (!done) void look()
    }),
  }
}
