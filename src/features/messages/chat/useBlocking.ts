/*
 * Keeps whether the chat partner is blocked and switches it after a confirmation. The state is
 * undefined until look has found the partner in the blacklist; toggle looks first if need be, and
 * gives up when that fails.
 */
import { ref } from 'vue'
import { answered } from '@/api/api'
import { blacklist, doBlack } from '@/api/common'
import { type Id, infoOf, isOk } from '@/api/reply'
import { ask, toast } from '@/kit/dialogs'
import { singly } from '@/ui/singly'

/** Blocking a chat partner, or no longer. One call does both, so it must be known how things stand. */
export function useBlocking(member: () => { uid?: Id; name: string }) {
  const isBlocked = ref<boolean>()

  async function look() {
    // A failed request becomes false, which isOk turns down, so the state stays as it was.
    const reply = await blacklist().catch(() => false as const)
    if (!isOk(reply)) return false
    // Compared as texts, since an Id may be a number or a text.
    isBlocked.value = reply.data.some(({ uid }) => String(uid) === String(member().uid))
    return true
  }

  return {
    isBlocked,
    look,
    toggle: singly(async () => {
      const { uid, name } = member()
      if (!uid) return
      if (isBlocked.value === undefined && !(await look())) return toast('网络繁忙')
      const verb = isBlocked.value ? '解除拉黑' : '拉黑'
      const content = isBlocked.value
        ? ''
        : '对方将无法关注、评论或收藏你发布的帖子，无法向你发私信等。对方不会收到被拉黑的通知。'
      if (!(await ask({ title: `将" ${name} "${verb}`, content, confirmText: verb }))) return
      const reply = await answered(doBlack({ uid }))
      if (!reply) return
      // A refusal can arrive with code 200 and "error" as its message.
      if (Number(reply.code) !== 200 || reply.msg === 'error') return toast(infoOf(reply))
      isBlocked.value = !isBlocked.value
      toast(isBlocked.value ? '已拉黑，可在【设置-隐私】中查看' : '已移出黑名单', { duration: 2000 })
    }),
  }
}
