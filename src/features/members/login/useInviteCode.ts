import { computed, ref, watch } from 'vue'
import { isLost, isOk, reasonOf } from '@/api/reply'
import { getInviteCodeUser, type Inviter } from '@/api/members'
import { toast } from '@/kit/dialogs'
import { invitedBy } from '@/store/invitation'

const length = 7
export const readInviteCode = (text: string) => text.replace(/\s/g, '').slice(0, length)

/** The invite code of a new member. It is filled in for those who came by a friend's link. */
export function useInviteCode() {
  const friends = invitedBy.get() ?? ''
  // Links may bring texts that are no such code.
  const code = ref(friends.length === length ? friends : '')
  /** The member whose code it is. */
  const inviter = ref<Inviter>()
  const unreachable = ref(false)

  async function lookUp() {
    const asked = code.value
    inviter.value = undefined
    unreachable.value = false
    if (asked.length < length) return
    const reply = await getInviteCodeUser({ invite_code: asked })
    if (asked !== code.value) return
    unreachable.value = isLost(reply)
    if (isOk(reply)) inviter.value = reply.data
    else toast(reasonOf(reply))
  }
  watch(code, lookUp, { immediate: true })

  const isWhole = computed(() => code.value.length === length)

  return { code, isWhole, inviter, unreachable, lookUp }
}
