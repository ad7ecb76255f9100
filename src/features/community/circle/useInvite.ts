import { ref, shallowRef } from 'vue'
import { activeInviteCode, checkInviteUrl, type CircleRecord, getCircleById } from '@/api/forums'
import { type Id, infoOf, isLost, isOk, needsLogin, reasonOf, wordsOf } from '@/api/reply'
import { openForumHome, renewForum } from '@/features/community/forum'
import { toast } from '@/kit/dialogs'
import { stayed, switchTab } from '@/kit/navigation'
import { homePage } from '@/store/wayfinding'
import { withSpinner } from '@/ui/withSpinner'
import { singly } from '@/ui/singly'
import { useGoingOn } from '@/ui/useGoingOn'

const isInside = '您已经是圈子成员'

/** What an invitation link leads to, and accepting it. */
export function useInvite(code: string) {
  const goOn = useGoingOn()
  const state = ref<'loading' | 'ready' | 'expired' | 'failed'>('loading')
  const circle = shallowRef<CircleRecord>()
  let fid: Id = ''
  /** Newcomers are reviewed. */
  const audit = ref(false)

  async function ask() {
    const invitation = await checkInviteUrl({ code })
    if (Number(invitation.code) === 400) return 'expired'
    if (!isOk(invitation)) return 'failed'
    fid = invitation.data.fid
    const reply = await getCircleById({ id: fid })
    if (!isOk(reply)) return 'failed'
    circle.value = reply.data
    audit.value = Boolean(Number(invitation.data.audit))
    return 'ready'
  }
  async function load() {
    state.value = 'loading'
    state.value = await ask()
  }
  void load()

  /** 1 member, 2 has asked to become one. */
  function become(is_member: 1 | 2) {
    if (circle.value) circle.value = { ...circle.value, is_member }
  }

  const joinCircle = singly(async () => {
    if (!circle.value) return
    const isHere = stayed()
    const reply = await withSpinner(activeInviteCode({ code }))
    const wasInside = infoOf(reply) === isInside
    if (!isOk(reply) && !wasInside) {
      toast(reasonOf(reply))
      // Another try may succeed.
      if (isLost(reply) || needsLogin(reply)) return
      return goOn(() => switchTab(homePage))
    }
    toast(wordsOf(reply))
    if (audit.value && !wasInside) return become(2)
    become(1)
    void renewForum(fid)
    if (isHere()) await openForumHome(fid)
  })

  return { state, circle, audit, load, joinCircle }
}
