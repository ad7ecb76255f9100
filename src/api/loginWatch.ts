import { toast } from '@/kit/dialogs'
import { getItem } from '@/kit/storage'
import { isLoginPending, markGuest } from './loginGuard'
import { infoOf, isOn, type Reply } from './reply'

export interface LoginHandlers {
  logout: () => void
  /** Replaces all pages when told to, else opens the login page on top. */
  navToLoginUrl: (relaunch: boolean) => unknown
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
  const starting = isLoginPending()
  handlers.logout()
  toast(expired)
  // A starting app settles by itself. Later the member reads on as a guest until something needs a login.
  if (starting) return
  markGuest()
  memberKnows = true
}

/** Call it when a request leaves, and the result with the answer. */
export function watchLogin() {
  const pagesThen = pagesOpened
  return (reply: Reply) => {
    const loginNeeded = needsLogin(reply)
    if (!loginNeeded && infoOf(reply) !== '没有权限访问') return
    const old = pageComing || pagesThen !== pagesOpened
    if (old || isLoginPending() || getItem('isThirdLogin')) return
    if (loginNeeded && getItem('token')) toast(expired)
    else if (!memberKnows) toast('请先登录')
    if (loginNeeded) handlers.logout()
    void openLoginPage(!loginNeeded)
  }
}

const needsLogin = ({ data }: Reply) =>
  typeof data === 'object' && data !== null && 'need_login' in data && isOn(data.need_login)

async function openLoginPage(relaunch: boolean) {
  pageComing = true
  // Time to read the toast.
  await new Promise(resolve => setTimeout(resolve, 800))
  try {
    await handlers.navToLoginUrl(relaunch)
  } finally {
    pageComing = false
    memberKnows = false
    pagesOpened += 1
    if (isLoginPending()) markGuest()
  }
}
