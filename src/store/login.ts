import { bindUserCid } from '@/api/bindings'
import { askToLogin, endExpiredLogin, isThirdLogin, openLoginPage } from '@/api/loginWatch'
import type { LoginResult, UserInfo } from '@/api/records'
import { isLost, isOk, isOn, needsLogin } from '@/api/reply'
import { loginPage } from '@/api/settings'
import { getMembershipInfo, getUserLanguage, infoGet } from '@/api/members'
import { parseAddress, toAddress } from '@/kit/address'
import { randomId } from '@/kit/device'
import { isAddress, isTab, type Left, relaunch, reopen } from '@/kit/navigation'
import { shell } from '@/kit/shell'
import { phoneItem } from '@/kit/storage'
import { windowId } from '@/kit/windowId'
import { useAi } from './ai'
import { buysAsGuest, hasBoughtAsGuest, isGuestBuyer } from './guestBuyer'
import { useInit } from './init'
import { takeOverWriting } from './keptWriting'
import { getUserId, loginEnd, loginToken, loginUser } from '@/api/session'
import { forgetLists } from '@/api/wipes'
import { storedRights, unboundLogin, type useMember } from './member'
import { afterLogin, homePage, isWayBackOwn, openOverHome, wayBack } from './wayfinding'

interface LoginOptions {
  /** Stays on the page. */
  noJump?: boolean
  /** The login of an earlier run comes back: what it left in storage stays. */
  isAuto?: boolean
}

const refreshPause = 30_000
/** Only pages outside the app read it. */
const isLoggedIn = phoneItem<boolean>('hasLogin')
/** The window where somebody has logged in and wasn't led on yet, and what the login says of a new account. */
const leadsOn = phoneItem<{ window: string } & Pick<LoginResult, 'reg_time'>>('loginLeadsOn')
export const isLeadingOn = () => leadsOn.get()?.window === windowId
/** A page outside the app has registered the member. */
export const isNewFromOutside = phoneItem('wechatLoginIsNew')

/** How a login begins, goes on and ends. */
export function useLogin(
  member: ReturnType<typeof useMember>,
  logout: (how: { isExpired: boolean }) => void,
) {
  const { hasLogin, temporaryLoginStatus } = member
  let refreshedAt = 0
  let asked = 0
  let answered = 0

  async function updateUserInfo({ force = false } = {}) {
    if (!force && Date.now() - refreshedAt < refreshPause) return
    refreshedAt = Date.now()
    const turn = ++asked
    const reply = await infoGet()
    if (isLost(reply) || turn < answered) return
    answered = turn
    if (isOk(reply)) member.saveUserInfo(reply.data)
    else if (needsLogin(reply)) logout({ isExpired: true })
  }

  /** Keeps a login on the phone: a reload finds it, and leads on. The pages still show a guest until `loginAction`. */
  function keepLogin({ user, token, token_time, reg_time }: LoginResult) {
    forgetLists()
    loginUser.set(user)
    loginToken.set(token)
    loginEnd.set(token_time)
    leadsOn.set({ window: windowId, reg_time })
  }

  /** Every login ends here, also the one that is restored at launch. */
  async function loginAction({ noJump, isAuto, ...result }: LoginResult & LoginOptions) {
    if (!isAuto) keepLogin(result)
    hasLogin.value = true
    member.saveUserInfo(result.user)
    isLoggedIn.set(true)
    takeOverWriting()
    void updateUserInfo({ force: true })
    void loadLanguage()
    if (isLeadingOn()) {
      const { reg_time } = leadsOn.get() ?? {}
      leadsOn.remove()
      if (!noJump) void openNextPage(reg_time)
    }
    for (const item of [isThirdLogin, storedRights, unboundLogin, buysAsGuest, hasBoughtAsGuest])
      item.remove()
    temporaryLoginStatus.value = undefined
    // The last logout has wiped the settings: the next start would begin without any.
    if (!isAuto) void useInit().updateInitConfig()
    const refreshes = [member.checkAndUpdateUserPower(), member.loadShareCode(), uniPushBindClientId()]
    void Promise.allSettled(refreshes)
  }

  return {
    updateUserInfo,

    /** Asks anew what the member has. A guest may have bought a membership on this phone. */
    async renewMember() {
      if (hasLogin.value) return updateUserInfo({ force: true })
      if (!isGuestBuyer()) return
      const reply = await getMembershipInfo()
      if (isOk(reply) && isGuestBuyer()) member.userInfo.value = { member_info: reply.data }
    },

    /** Changes the member's record at once. Records that are still on their way are passed over: they are older. */
    changeUserInfo(change: Partial<UserInfo>) {
      answered = ++asked
      refreshedAt = 0
      member.userInfo.value = { ...member.userInfo.value, ...change }
      const stored = loginUser.get()
      if (stored) loginUser.set({ ...stored, ...change })
    },

    keepLogin,
    loginAction,
    jumpLoginRedirectUrl,

    /** Call it before anything that only members may do. False for a guest, who then gets the login page. */
    async checkLogin(): Promise<boolean> {
      if (!hasLogin.value) {
        askToLogin()
        return false
      }
      endExpiredLogin()
      if (!hasLogin.value) void openLoginPage()
      return hasLogin.value
    },
  }
}

/** A new member is shown around first, all others go back to where they came from. */
function openNextPage(registered: LoginResult['reg_time']) {
  const { channel_first_page_open, recommend_at } = useInit().config
  if (isNewFromOutside.get()) {
    isNewFromOutside.remove()
    return openOverHome('/user/login-reg/perfect-userinfo?reg=1')
  }
  if (Number(registered) === 1) {
    if (isOn(channel_first_page_open)) return openOverHome('/packageA/channel/guide-channel')
    return isOn(recommend_at)
      ? openOverHome('/user/login-reg/recommend-user-guide')
      : relaunch('/pages/user/index')
  }
  return Number(registered) ? openOverHome('/user/login-reg/perfect-userinfo?reg=1') : jumpLoginRedirectUrl()
}

/** Opens the page that asked for the login once more, and below it those that lay there, the lowest a tab. */
async function jumpLoginRedirectUrl() {
  const { id = randomId(), below = [] } = wayBack()
  const address = (isWayBackOwn() && afterLogin.get()) || ''
  const { route, query } = parseAddress(address)
  if (route === 'packageC/immersive-browse/immersive-browse')
    return openOverHome(toAddress('/packageA/post-page/post-page', { id: query.id }))
  afterLogin.remove()
  if (address === loginPage || !isAddress(address) || isTab(address)) return relaunch(homePage)
  const hasTab = below.some(page => isTab(page.address))
  const home: Left[] = hasTab ? [] : [{ address: homePage, id: randomId() }]
  await reopen([...home, ...below, { address, id }])
}

async function loadLanguage() {
  const reply = await getUserLanguage()
  if (!isOk(reply)) return
  const ai = useAi()
  ai.translateSource = reply.data.language
  if (reply.data.language) ai.isFirstTranslate = false
}

/** Has push messages for the member sent to this phone from now on. */
async function uniPushBindClientId() {
  const cid = await shell.pushClientId()
  // The member may have logged out meanwhile.
  if (cid && getUserId()) await bindUserCid({ cid })
}
