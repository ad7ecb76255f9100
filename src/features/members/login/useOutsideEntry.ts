import { loginOf, whyNoLogin } from '@/api/accountReply'
import { type Reply, wordsOf } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import { pageStack, redirect } from '@/kit/navigation'
import { usePage } from '@/kit/page'
import type { Address } from '@/kit/route'
import { outsideKind } from '@/api/session'
import { useStore } from '@/store/root'
import { backOrHome } from '@/store/wayfinding'
import { withSpinner } from '@/ui/withSpinner'
import { useGoingOn } from '@/ui/useGoingOn'
import { checkBindMobilePhone } from './checkBindMobilePhone'
import { isWanted, leaveLoginBehind, logOutOther } from './useLoginAttempt'

/** The services whose accounts can log in, by their names in "thirdLoginType". */
export type OutsideKind = 'qq' | 'ios' | 'wx' | 'dd' | 'fly'

/** Refusals of new members, on sites where only old ones may log in with a service; and what to tell the member. */
const closed: Record<string, string> = {
  未开通ios一键注册: '目前暂未开启ios注册',
  未开通钉钉注册: '目前暂未开启钉钉注册',
  未开通飞书注册: '目前暂未开启飞书注册',
  未开通微信注册: '目前暂未开启微信注册',
}

/** The last step of every login with an account of another service. */
export function useOutsideEntry() {
  const store = useStore()
  const page = usePage()

  /**
   * `call`: asks the back end, which asks the service whose account it is. `isOwn`: the login began in this app. Gives
   * `false` when nobody is logged in; the member knows why.
   */
  return async (kind: OutsideKind, call: Promise<Reply>, isOwn = true) => {
    const reply = await withSpinner(call)
    // A member who has closed the page has given the login up.
    if (!pageStack.value.includes(page)) return false
    const login = loginOf(reply)
    if (!login) {
      toast(closed[wordsOf(reply)] ?? whyNoLogin(reply))
      return false
    }
    if (!isOwn && !(await isWanted(login))) return false
    logOutOther(login)
    outsideKind.set(kind)
    store.updateTemporaryLoginStatus(login)
    leaveLoginBehind()
    // With Apple's accounts the app may not ask for a number or an address.
    return checkBindMobilePhone(kind === 'ios' ? 0 : login.is_new)
  }
}

/** Leaves a page that has nothing to show, a second after a toast has told the result. */
export function useLeavingOutside() {
  const store = useStore()
  const goOn = useGoingOn()
  const leave = (target?: Address) =>
    store.hasLogin && !target ? backOrHome() : redirect(target ?? '/user/login-reg/adminlogin')
  return (target?: Address) => goOn(() => leave(target), { after: 1000 })
}
