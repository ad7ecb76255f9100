import { computed, ref } from 'vue'
import { blacklist, type BlockedMember, doBlack } from '@/api/members'
import { isOk, reasonOf } from '@/api/reply'
import { ask, toast } from '@/kit/dialogs'

/** Whom the member has blocked. */
export function useBlacklist() {
  const blocked = ref<BlockedMember[]>()
  const problem = ref('')
  /** Uids of those who are let off: a list that was read meanwhile may still have them. */
  const letOff = ref(new Set<BlockedMember['uid']>())

  async function load() {
    problem.value = ''
    const reply = await blacklist()
    if (isOk(reply)) blocked.value = reply.data
    else problem.value = reasonOf(reply)
  }
  void load()

  return {
    /** Missing until it is known. */
    members: computed(() => blocked.value?.filter(({ uid }) => !letOff.value.has(uid))),
    problem,
    load,

    async unblock({ uid, nickname }: BlockedMember) {
      if (!(await ask({ content: `将" ${nickname} "解除拉黑` }))) return
      letOff.value.add(uid)
      const reply = await doBlack({ uid })
      if (isOk(reply)) return toast('已移出黑名单', { duration: 2000 })
      toast(reasonOf(reply))
      // The call may have arrived all the same, and the same one again would block them anew.
      await load()
      letOff.value.delete(uid)
    },
  }
}
