import { computed, ref } from 'vue'
import { blacklist, type BlockedMember, doBlack } from '@/api/members'
import { ask } from '@/kit/dialogs'
import { askBlocked } from '@/ui/members/useBlocking'
import { tryChange } from '@/ui/tryChange'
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
      const done = await tryChange(`blocked ${uid}`, {
        isOn: () => true,
        show(on) {
          if (!on) unblocked.value.add(uid)
        },
        call: (_, open) => open(doBlack)({ uid }),
        words: () => '已移出黑名单',
        // Or it would block them again, if another phone has let them off already.
        look: () => askBlocked(uid),
      })
      if (done) return
      // The call may have worked although the answer got lost, and a second one would block the member again.
      if (!(await blocked.renew())) blocked.now = 'failed'
      unblocked.value.delete(uid)
    },
  }
}
