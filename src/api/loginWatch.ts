import { toast } from '@/kit/dialogs'
import { getItem } from '@/kit/storage'
import { isLoginPending } from './loginGuard'
import { infoOf, needsLogin, type Reply } from './reply'

export interface LoginHandlers {
  /** The member is a guest afterwards, unless the app is still starting. */
  logout: () => void
  /** Replaces all pages when told to, else opens the login page on top. */
  navToLoginUrl: (replaceAll: boolean) => unknown
}

let handlers: LoginHandlers
export const connectLogin = (given: LoginHandlers) => {
  handlers = given
}

const expired = '登录态过期，请重新登录'

/** One lost login gives one toast and one login page, however many calls notice it. */
let memberKnows = false
let pageComing = false
let pagesOpened = 0

/** Gives up a login that is about to end. */
export function endExpiredLogin() {
  const end = Number(getItem('token_time'))
  if (!getItem('token') || !end || Math.floor(Date.now() / 1000) + 15 <= end) return
  handlers.logout()
  toast(expired)
  // The member reads on as a guest until something needs a login.
  memberKnows = !isLoginPending()
}

/** Call it when a request leaves, and the result with the answer. */
export function watchLogin() {
  const pagesThen = pagesOpened
  const token = getItem('token')
  return (reply: Reply) => {
    const loginNeeded = needsLogin(reply)
    if (!loginNeeded && infoOf(reply) !== '没有权限访问') return
    const old = pageComing || pagesThen !== pagesOpened || token !== getItem('token')
    if (old || isLoginPending() || getItem('isThirdLogin')) return
    if (loginNeeded && getItem('token')) toast(expired)
    else if (!memberKnows) toast('请先登录')
    if (loginNeeded) handlers.logout()
    void openLoginPage(!loginNeeded)
  }
}

/** Leaves time to read a toast. A second wish for the same page changes nothing. */
export async function openLoginPage(replaceAll = false, delay = 800) {
  if (pageComing) return
  pageComing = true
  await new Promise(resolve => setTimeout(resolve, delay))
  try {
    await handlers.navToLoginUrl(replaceAll)
  } finally {
    pageComing = false
    memberKnows = false
    pagesOpened += 1
  }
}
