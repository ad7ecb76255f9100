import { watch } from 'vue'
import { loginOf, whyNoLogin } from '@/api/accountReply'
import type { LoginResult } from '@/api/records'
import { codeLost, isSameId, type Reply } from '@/api/reply'
import { loginPage } from '@/api/settings'
import { ask, toast } from '@/kit/dialogs'
import { wait } from '@/kit/life'
import { back, pageStack, push, redirect, topPage } from '@/kit/navigation'
import { onPageShow, usePage } from '@/kit/page'
import type { Address } from '@/kit/route'
import { outsideKind } from '@/api/session'
import { useStore } from '@/store/root'
import { backOrHome } from '@/store/wayfinding'
import { useGoingOn } from '@/ui/useGoingOn'
import { forgetTyped } from './typed'

/** Login pages whose login is done. The browser's "forward" still leads to them, and they go back by themselves. */
const finished = new Set<string>()
export const leaveLoginBehind = () => pageStack.value.forEach(({ id }) => finished.add(id))

/** Leads back to where the login began, when a reload has lost what was typed there. */
export const beginAnew = () =>
  pageStack.value.at(-2)?.route.startsWith('user/login-reg/') ? back() : redirect(loginPage)

/**
 * For pages after the one where a code was typed: leads back there when it isn't taken any more. An earlier call may have
 * used it up, though its answer got lost.
 */
export function useCodeBefore() {
  const goOn = useGoingOn()
  return (reason: string) => reason !== codeLost && reason.includes('验证码') && goOn(beginAnew)
}

const isLoggedIn = ({ user }: LoginResult) => {
  const { hasLogin, userInfo } = useStore()
  return hasLogin && isSameId(userInfo.uid, user.uid)
}

/** Logs out another member before a new login. Their unsent writing is kept for them. */
export function logOutOther(login: LoginResult) {
  const store = useStore()
  if (store.hasLogin && !isLoggedIn(login)) store.logout({ isExpired: true })
}

/**
 * Asks before a login that didn't begin in the app. A stranger could send a link that logs the member into the
 * stranger's account, and read there later what the member writes.
 */
export const isWanted = async (login: LoginResult) =>
  isLoggedIn(login) ||
  ask({
    title: '登录确认',
    content: `这个链接将为您登录账号“${login.user.nickname}”。如果这不是您本人的账号，请取消。`,
    confirmText: '登录',
  })

/** The last step of every login. */
export function useLoginAttempt() {
  const store = useStore()
  const page = usePage()
  onPageShow(() => finished.has(page.id) && store.hasLogin && backOrHome())

  async function enter(login: LoginResult) {
    forgetTyped()
    logOutOther(login)
    // The outside login is done, if it was one.
    outsideKind.remove()
    leaveLoginBehind()
    store.keepLogin(login)
    if (login.info) {
      toast(login.info)
      // Waits until the toast is gone, or the member goes on by themselves.
      await Promise.race([wait(1500), new Promise(resolve => watch(topPage, resolve, { once: true }))])
    }
    // Whoever goes back gets to where they wanted to go. A member who has opened another page stays there.
    await store.loginAction({ ...login, noJump: topPage.value !== page && pageStack.value.includes(page) })
    void store.getMessage({ force: true })
  }

  /**
   * `send` gives the answer with the login, or the address of the next step. When the login is refused, the member is
   * told the reason, and it is returned. A member who closes the page meanwhile has given the login up.
   */
  return async (send: () => Promise<Reply | Address>) => {
    const answer = await send()
    if (!pageStack.value.includes(page)) return ''
    if (typeof answer === 'string') {
      if (topPage.value === page) await push(answer)
      return ''
    }
    const login = loginOf(answer)
    const reason = login ? '' : whyNoLogin(answer)
    if (login) await enter(login)
    toast(reason)
    return reason
  }
}
