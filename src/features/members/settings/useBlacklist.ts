import { computed, ref } from 'vue'
import { blacklist, type BlockedMember, doBlack } from '@/api/members'
import { isOk, reasonOf } from '@/api/reply'
import { ask, toast } from '@/kit/dialogs'

/** The members whom the reader has blocked. */
export function useBlacklist() {
  const blocked = ref<BlockedMember[]>()
  const problem = ref('')
  /** The uids of unblocked members: a list that loads meanwhile may still have them. */
  const unblocked = ref(new Set<BlockedMember['uid']>())

  async function load() {
    problem.value = ''
    const reply = await blacklist()
    if (isOk(reply)) blocked.value = reply.data
    else problem.value = reasonOf(reply)
  }
  void load()

  return {
    /** Missing until it is known. */
    members: computed(() => blocked.value?.filter(({ uid }) => !unblocked.value.has(uid))),
    problem,
    load,

    async unblock({ uid, nickname }: BlockedMember) {
      if (!(await ask({ content: `将" ${nickname} "解除拉黑` }))) return
      unblocked.value.add(uid)
      const reply = await doBlack({ uid })
      if (isOk(reply)) return toast('已移出黑名单', { duration: 2000 })
      toast(reasonOf(reply))
      // The call may have worked although the answer got lost, and a second one would block the member again.
      await load()
      unblocked.value.delete(uid)
    },
  }
}
