import { ref, shallowRef } from 'vue'
import { answered } from '@/api/api'
import { activeInviteCode, checkInviteUrl, type CircleRecord, getCircleById } from '@/api/com'
import { type Id, infoOf, isOk, needsLogin } from '@/api/reply'
import { openForumHome, renewForum } from '@/features/community/forum'
import { toast } from '@/kit/dialogs'
import { switchTab, topPage } from '@/kit/navigation'
import { usePage } from '@/kit/page'
import { homePage } from '@/store/navigation'
import { singly } from '@/ui/singly'

const isInside = '您已经是圈子成员'

/** What an invitation link leads to, and accepting it. */
export function useInvite(code: string) {
  const page = usePage()
  const state = ref<'loading' | 'ready' | 'expired' | 'failed'>('loading')
  const circle = shallowRef<CircleRecord>()
  /** Newcomers are reviewed. */
  const audit = ref(false)

  async function ask() {
    const invitation = await checkInviteUrl({ code })
    if (Number(invitation.code) === 400) return 'expired'
    if (!isOk(invitation)) return 'failed'
    const reply = await getCircleById({ id: invitation.data.fid })
    if (!isOk(reply)) return 'failed'
    circle.value = reply.data
    audit.value = Boolean(Number(invitation.data.audit))
    return 'ready'
  }
  async function load() {
    state.value = 'loading'
    state.value = await ask().catch(() => 'failed' as const)
  }
  void load()

  /** 1 member, 2 has asked to become one. */
  function become(is_member: 1 | 2) {
    if (circle.value) circle.value = { ...circle.value, is_member }
  }

  async function enter(fid: Id) {
    become(1)
    void renewForum(fid)
    if (topPage.value === page) await openForumHome(fid)
  }

  const joinCircle = singly(async () => {
    if (!circle.value) return
    const { id } = circle.value
    const reply = await answered(activeInviteCode({ code }))
    if (!reply || needsLogin(reply)) return
    const { data, msg } = reply
    if (data === isInside) {
      toast(isInside)
      return enter(id)
    }
    if (Number(reply.code) === 400 || msg === 'error') {
      toast(infoOf(reply))
      return topPage.value === page && switchTab(homePage)
    }
    toast(msg)
    if (audit.value) return become(2)
    await enter(id)
  })

  return { state, circle, audit, load, joinCircle }
}
