import { ref } from 'vue'
import { blacklist, type BlockedMember, doBlack } from '@/api/common'
import { infoOf, isAccepted, isOk } from '@/api/reply'
import { ask, toast } from '@/kit/dialogs'

/** Whom the member has blocked. */
export function useBlacklist() {
  /** Missing until it is known. */
  const members = ref<BlockedMember[]>()
  const problem = ref('')

  async function load() {
    problem.value = ''
    const reply = await blacklist().catch(() => false as const)
    if (isOk(reply)) members.value = reply.data
    else problem.value = infoOf(reply) || '网络繁忙'
  }
  void load()

  return {
    members,
    problem,
    load,

    async unblock({ uid, nickname }: BlockedMember) {
      if (!(await ask({ content: `将" ${nickname} "解除拉黑` }))) return
      const remove = () => (members.value = members.value?.filter(member => member.uid !== uid))
      remove()
      const reply = await doBlack({ uid }).catch(() => false as const)
      if (isAccepted(reply)) {
        // A list that was read meanwhile may still have them.
        remove()
        return toast('已移出黑名单', { duration: 2000 })
      }
      toast(infoOf(reply) || '网络繁忙')
      // The call may have arrived all the same, and the same one again would block them anew.
      members.value = undefined
      await load()
    },
  }
}
