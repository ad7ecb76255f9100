import { toast } from '@/kit/dialogs'
import { wait } from '@/kit/life'
import { type Page, topPage } from '@/kit/navigation'
import { phoneItem } from '@/kit/storage'
import { guard } from './http'
import { type Envelope, infoOf, needsLogin } from './reply'
import { knowsSiteTime, siteNow } from './siteClock'
import { loginEnd, loginToken } from './session'

interface LoginHandlers {
  /** Whether the app still restores a login. Until it has, an answer that asks for one means nothing yet. */
  isStarting: () => boolean
  /** The member is a guest afterwards, unless the app is still starting. */
  logout: () => void
  /** Replaces all pages when told to, else opens the login page on top. */
  navToLoginUrl: (how: { replaceAll: boolean }) => unknown
}

let handlers: LoginHandlers
export const connectLogin = (given: LoginHandlers) => {
  handlers = given
  Object.assign(guard, { endExpiredLogin, watchLogin })
}

/** Tells members why the login page comes. Until it is there, no other toast takes the place of this one. */
const tell = (text: string) => toast(text, { holds: 800 })
const expired = '登录态过期，请重新登录'

/** A lost login gives one toast and one login page, however many calls notice it. */
let memberKnows = false
let wantedBy: { page: Page | undefined } | undefined
let loginPagesOpened = 0

/** A page outside the app is logging the member in. */
export const isThirdLogin = phoneItem('isThirdLogin')

/** Gives up a login that is about to end. */
export function endExpiredLogin() {
  const end = Number(loginEnd.get()) * 1000
  // While the site's time is unknown, its answers tell whether the login still holds.
  if (!loginToken.get() || !end || !knowsSiteTime() || siteNow() + 15_000 <= end) return
  handlers.logout()
  tell(expired)
  // The member reads on as a guest until something needs a login.
  memberKnows = !handlers.isStarting()
}

/** Whether a page is part of the login: nobody is led back there, and its address may hold a code. */
export const isPartOfLogin = (route = '') =>
  (route.startsWith('user/login-reg/') && !route.endsWith('/perfect-userinfo')) ||
  ['pages/auto-login/auto-login', 'pages/index/logging'].includes(route)

/** Call it when a request goes out, and what it gives with the answer. It tells members when a login is missing. */
export function watchLogin() {
  const openedThen = loginPagesOpened
  const token = loginToken.get()
  const page = topPage.value
  return (reply: Envelope) => {
    const loginNeeded = needsLogin(reply)
    if (!loginNeeded && infoOf(reply) !== '没有权限访问') return
    const isOutdated =
      openedThen !== loginPagesOpened || token !== loginToken.get() || (wantedBy && page !== topPage.value)
    // Pages below the login may go on asking.
    const isLoggingIn = !token && isPartOfLogin(page?.route)
    if (isOutdated || isLoggingIn || handlers.isStarting() || isThirdLogin.get()) return
    if (!wantedBy) {
      if (loginNeeded && loginToken.get()) tell(expired)
      else if (!memberKnows) tell('请先登录')
    }
    if (loginNeeded) handlers.logout()
    void openLoginPage({ replaceAll: !loginNeeded })
  }
}

/** Tells a guest that this is for members, and opens the login page. */
export function askToLogin() {
  tell('请先登录')
  void openLoginPage()
}

/** Opens the login page in a moment, so that a toast can be read. Further calls until then change nothing. */
export async function openLoginPage({ replaceAll = false } = {}) {
  const isComing = wantedBy
  wantedBy = { page: topPage.value }
  if (isComing) return
  await wait(800)
  try {
    // Whoever has gone on to another page reads there as a guest.
    if (!replaceAll && wantedBy.page !== topPage.value) return
    await handlers.navToLoginUrl({ replaceAll })
    loginPagesOpened += 1
  } finally {
    wantedBy = undefined
    memberKnows = false
  }
}
