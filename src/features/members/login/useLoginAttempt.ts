import { ref } from 'vue'
import { loginOf, whyNoLogin } from '@/api/accountReply'
import type { LoginResult } from '@/api/records'
import { isSameId, type Reply } from '@/api/reply'
import { loginPage } from '@/api/settings'
import { ask, toast } from '@/kit/dialogs'
import { back, pageStack, push, redirect, topPage } from '@/kit/navigation'
import { onPageShow, usePage } from '@/kit/page'
import type { Address } from '@/kit/route'
import { removeItem } from '@/kit/storage'
import { useStore } from '@/store/root'
import { backOrHome } from '@/store/wayfinding'
import { forgetTyped } from './typed'

/** Pages that a login has left behind; the browser still goes forward to them. */
const finished = new Set<string>()
export const leaveLoginBehind = () => pageStack.value.forEach(({ id }) => finished.add(id))

/** For a page that doesn't know any more what the one before it was told: that is forgotten with a reload. */
export const beginAnew = () =>
  pageStack.value.at(-2)?.route.startsWith('user/login-reg/') ? back() : redirect(loginPage)

const isLoggedIn = ({ user }: LoginResult) => {
  const { hasLogin, userInfo } = useStore()
  return hasLogin && isSameId(userInfo.uid, user.uid)
}

/** Whoever was logged in before leaves nothing behind for the next, but finds their unsent writing again. */
export function makeRoomFor(login: LoginResult) {
  const store = useStore()
  if (store.hasLogin && !isLoggedIn(login)) store.logout({ isExpired: true })
}

/**
 * For a login that didn't begin in the app. Anybody can send a link that leads into an account of their own, and read
 * there later what was written: whoever follows it says whether they want that.
 */
export const isWanted = async (login: LoginResult) =>
  isLoggedIn(login) ||
  ask({
    title: '登录确认',
    content: `这个链接将为您登录账号“${login.user.nickname}”。如果这不是您本人的账号，请取消。`,
    confirmText: '登录',
  })

/** How every login ends. One at a time, until the next page is there: a second tap would only spend the code again. */
export function useLoginAttempt() {
  const store = useStore()
  const page = usePage()
  const busy = ref(false)
  onPageShow(() => finished.has(page.id) && store.hasLogin && backOrHome())

  /**
   * `send` gives the answer that holds the login, or the address of the page where it goes on. A refusal is told,
   * and its reason comes back. Whoever closes the page meanwhile has given the login up.
   */
  async function attempt(send: () => Promise<Reply | Address>) {
    if (busy.value) return ''
    busy.value = true
    try {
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
    } finally {
      busy.value = false
    }
  }

  async function enter(login: LoginResult) {
    if (login.info) {
      toast(login.info)
      // As long as the toast stands.
      await new Promise(resolve => setTimeout(resolve, 1500))
    }
    forgetTyped()
    makeRoomFor(login)
    // An outside login waits for nothing any more.
    removeItem('thirdLoginType')
    leaveLoginBehind()
    // Nobody is taken away from where they have gone meanwhile.
    await store.loginAction({ ...login, noJump: topPage.value !== page })
    void store.getMessage({ force: true })
  }

  return { busy, attempt }
}
