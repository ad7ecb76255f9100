import { computed, ref } from 'vue'
import { blacklist, type BlockedMember, doBlack } from '@/api/members'
import { isOk, reasonOf } from '@/api/reply'
import { ask, toast } from '@/kit/dialogs'
import { ifKnown, useQuery } from '@/ui/useQuery'

/** The members whom the reader has blocked. */
export function useBlacklist() {
  const blocked = useQuery(blacklist)
  /** The uids of unblocked members: a list that loads meanwhile may still have them. */
  const unblocked = ref(new Set<BlockedMember['uid']>())

  return {
    blocked,
    members: computed(() => ifKnown(blocked.now, []).filter(({ uid }) => !unblocked.value.has(uid))),

    async unblock({ uid, nickname }: BlockedMember) {
      if (!(await ask({ content: `将" ${nickname} "解除拉黑` }))) return
      unblocked.value.add(uid)
      const reply = await doBlack({ uid })
      if (isOk(reply)) return toast('已移出黑名单', { duration: 2000 })
      toast(reasonOf(reply))
      // The call may have worked although the answer got lost, and a second one would block the member again.
      if (!(await blocked.renew())) blocked.now = 'failed'
      unblocked.value.delete(uid)
    },
  }
}
