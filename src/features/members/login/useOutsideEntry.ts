import { loginOf, whyNoLogin } from '@/api/accountReply'
import { type Reply, wordsOf } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import { pageStack, redirect } from '@/kit/navigation'
import { usePage } from '@/kit/page'
import type { Address } from '@/kit/route'
import { setItem } from '@/kit/storage'
import { useStore } from '@/store/root'
import { backOrHome } from '@/store/wayfinding'
import { withSpinner } from '@/ui/withSpinner'
import { useGoingOn } from '@/ui/useGoingOn'
import { isWanted, leaveLoginBehind, makeRoomFor } from './useLoginAttempt'

/** Services whose accounts open one here, as "thirdLoginType" names them. */
export type OutsideKind = 'qq' | 'ios' | 'wx' | 'dd' | 'fly'

/** What the back end says where a service's members may log in, but not join. */
const closed: Record<string, string> = {
  未开通ios一键注册: '目前暂未开启ios注册',
  未开通钉钉注册: '目前暂未开启钉钉注册',
  未开通飞书注册: '目前暂未开启飞书注册',
  未开通微信注册: '目前暂未开启微信注册',
}

/** How every login with an account of another service ends. */
export function useOutsideEntry() {
  const store = useStore()
  const page = usePage()

  /**
   * `call`: the back end asks the service whose account it is. `isOwn`: the login began here. False when the member
   * stays outside, and knows why.
   */
  return async (kind: OutsideKind, call: Promise<Reply>, isOwn = true) => {
    const reply = await withSpinner(call)
    // Whoever closes the page meanwhile has given the login up.
    if (!pageStack.value.includes(page)) return false
    const login = loginOf(reply)
    if (!login) {
      toast(closed[wordsOf(reply)] ?? whyNoLogin(reply))
      return false
    }
    if (!isOwn && !(await isWanted(login))) return false
    makeRoomFor(login)
    setItem('thirdLoginType', kind)
    store.updateTemporaryLoginStatus(login)
    leaveLoginBehind()
    // Apple's members may keep their address to themselves: nothing is asked of them.
    return store.checkBindMobilePhone(kind === 'ios' ? 0 : login.is_new)
  }
}

/** From a page that has nothing to show, once the member has read what became of it. */
export function useLeavingOutside() {
  const store = useStore()
  const goOn = useGoingOn()
  const leave = (target?: Address) =>
    store.hasLogin && !target ? backOrHome() : redirect(target ?? '/user/login-reg/adminlogin')
  return (target?: Address) => goOn(() => leave(target), { after: 1000 })
}
