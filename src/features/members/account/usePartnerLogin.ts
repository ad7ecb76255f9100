import { loginOf, whyNoLogin } from '@/api/accountReply'
import { userWebsiteAutoLogin } from '@/api/account'
import { isOn } from '@/api/reply'
import { isWanted, logOutOther } from '@/features/members/login'
import { toast } from '@/kit/dialogs'
import { dropQuery, isAddress, switchTab, topPage } from '@/kit/navigation'
import { usePage } from '@/kit/page'
import { useInit } from '@/store/init'
import { launched } from '@/store/launched'
import { useStore } from '@/store/root'
import { homePage, leadBackTo } from '@/store/wayfinding'
import { useGoingOn } from '@/ui/useGoingOn'

/** A partner's website sends its members here with a signed token, which the back end checks. */
export function usePartnerLogin() {
  const store = useStore()
  const init = useInit()
  const page = usePage()
  const { appKey, endtimestamp, sign, token, user_token, redirect = '' } = page.query

  const goOn = useGoingOn()
  const leave = () => goOn(() => switchTab(homePage))

  async function enter() {
    // While the app starts, a new login would count as an old one.
    await launched
    dropQuery(page)
    await init.updateInitConfig()
    await init.known
    if (!isOn(init.config.website_connect_open)) {
      toast('系统未开通第三方平台对接')
      return leave()
    }
    if (user_token === 'not_login') return store.logout({ isExpired: true })
    // A member who is logged in already stays so until the answer comes: anybody may have sent the link.
    let isLate = false
    const timer = setTimeout(() => {
      isLate = true
      toast('登录超时，请重试')
      leave()
    }, 10_000)
    const reply = await userWebsiteAutoLogin({ appKey, endtimestamp, user_token, token, sign })
    clearTimeout(timer)
    const login = loginOf(reply)
    // A member who has left the page has given the login up, unless the page was closed because it took too long.
    if (topPage.value !== page && !(isLate && login)) return
    if (!login) {
      toast(whyNoLogin(reply))
      return leave()
    }
    if (!(await isWanted(login))) return isLate || leave()
    logOutOther(login)
    const noJump = topPage.value !== page
    // Only pages of the app can be opened this way; any other target ends on the home tab.
    if (!noJump) leadBackTo(isAddress(redirect) ? redirect : homePage)
    await store.loginAction({ ...login, noJump })
  }
  void enter()
}
