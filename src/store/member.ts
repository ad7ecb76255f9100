import { ref, shallowRef } from 'vue'
import type { LoginResult, UserInfo, UserPower } from '@/api/records'
import { isLost, isOk, withUsual } from '@/api/reply'
import type { Grade } from '@/api/signIn'
import { userBindInfo, type BindInfo } from '@/api/bindings'
import { getInviteCode, getUserPower } from '@/api/members'
import { loginToken, loginUser, outsideKind, watchMember } from '@/api/session'
import { phoneItem } from '@/kit/storage'
import { useAi } from './ai'
import { keptUntilLogout } from './keptUntilLogout'

/** Until the back end has told the rights, nothing is held back. */
const allRights = (): UserPower => ({
  send_thread: 1,
  send_weibo: 1,
  send_video: 1,
  edit_my_thread: 1,
  edit_thread: 1,
  delete_thread: 1,
  height_line: 1,
  add_digest: 1,
  recommend: 1,
  set_top: 1,
})

const rightsLifetime = 600_000
/** The member's rights as the back end told them last. */
export const storedRights = phoneItem<{ data: UserPower; timestamp: number; expireTime: number }>(
  'userPowerCache',
)
export const unboundLogin = phoneItem<LoginResult>('temporaryLoginStatus')
const ownCode = phoneItem<string>('inviteCode')
export const seenGrade = () => keptUntilLogout<{ usergrade: Grade }>('grade')

/** Who uses the app, and what they may do. */
export function useMember() {
  const stored = loginUser.get()
  /** A login through another app doesn't count when it was left before its binding. */
  const hasLogin = ref(Boolean(stored && loginToken.get() && !outsideKind.get()))
  /** Empty for a guest. */
  const userInfo = ref<Partial<UserInfo>>((hasLogin.value && stored) || {})
  const userPower = ref(storedRights.get()?.data ?? allRights())
  /** Number, address and outside account that are bound to the account; missing until the back end has told. */
  const accountBindInfo = ref<Partial<BindInfo>>({})
  /** A login through another app whose binding isn't settled yet. */
  const temporaryLoginStatus = shallowRef<LoginResult>()
  /** The member's own invite code; shared links carry it. */
  const shareCode = ref(ownCode.get() ?? '')

  function saveUserInfo(user: UserInfo) {
    userInfo.value = user
    loginUser.set(user)
  }

  let powerAsked: Promise<UserPower> | undefined
  async function askUserPower(wait = 3000) {
    const isSame = watchMember()
    const reply = await getUserPower()
    // A guest has logged in, and may do other things now.
    if (!isSame()) return askUserPower()
    // Asks again: until the rights have come, the member lacks some of them.
    if (isLost(reply)) setTimeout(() => isSame() && askUserPower(wait * 2), wait)
    if (!isOk(reply)) return userPower.value
    const { power, ai_power } = reply.data
    useAi().ai_power = ai_power ?? {}
    if (!power) return userPower.value
    storedRights.set({ data: power, timestamp: Date.now(), expireTime: rightsLifetime })
    return (userPower.value = power)
  }
  /** Asks what the member may do now; the start and the first page ask together. */
  const renewUserPower = () => (powerAsked ??= askUserPower().finally(() => (powerAsked = undefined)))

  return {
    hasLogin,
    userInfo,
    userPower,
    accountBindInfo,
    temporaryLoginStatus,
    shareCode,
    saveUserInfo,

    forgetMember() {
      hasLogin.value = false
      powerAsked = undefined
      userInfo.value = {}
      userPower.value = allRights()
      accountBindInfo.value = {}
      temporaryLoginStatus.value = undefined
      shareCode.value = ''
    },

    updateTemporaryLoginStatus(login: LoginResult) {
      temporaryLoginStatus.value = login
      unboundLogin.set(login)
      // The calls that bind the account need it.
      loginToken.set(login.token)
    },

    async getBindAccount() {
      const reply = await userBindInfo()
      if (isOk(reply)) accountBindInfo.value = withUsual({ phone: '', email: '' }, reply.data)
    },

    renewUserPower,

    /** Asks for the member's rights, unless they were told a short while ago. */
    async checkAndUpdateUserPower() {
      const held = storedRights.get()
      if (held && Date.now() - held.timestamp <= held.expireTime) return (userPower.value = held.data)
      return renewUserPower()
    },

    async loadShareCode() {
      const known = ownCode.get()
      if (known) return void (shareCode.value = known)
      const reply = await getInviteCode()
      if (!isOk(reply)) return
      shareCode.value = reply.data.code
      ownCode.set(reply.data.code)
    },
  }
}
