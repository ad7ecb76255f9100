import { restartApp } from '@/kit/history'
import { back, pageStack } from '@/kit/navigation'
import { getItem } from '@/kit/storage'
import { getUserId } from '@/api/tokens'
import { useStore } from '@/store/root'

export async function restoreLogin() {
  const store = useStore()
  // An outside login that was left before its binding was done has to start again.
  if (getItem('token') && getItem('thirdLoginType')) store.logout({ isExpired: true })
  if (getItem('token') && !getItem('userInfo')) await store.updateUserInfo({ force: true })
  const token = getItem('token')
  const user = getItem('userInfo')
  if (!token || !user) return
  const token_time = Number(getItem('token_time'))
  await store.loginAction({ user, token, token_time, noJump: true, isAuto: true })
}

/** Follows a login or logout in another window of the browser. */
export async function followOtherWindows() {
  const { userInfo, hasLogin } = useStore()
  if (getUserId() === (userInfo.uid ?? false)) return
  const logins = [...pageStack.value].reverse().findIndex(({ route }) => !route.startsWith('user/login-reg/'))
  if (!hasLogin && logins > 0) {
    // The login pages aren't needed any more. The login comes first: the page below still takes the member for a guest.
    await restoreLogin()
    await back(logins)
  }
  restartApp()
}
