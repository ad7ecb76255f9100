import { markCheckingCache, markGuest } from '@/api/loginGuard'
import { restartApp } from '@/kit/history'
import { back, pageStack } from '@/kit/navigation'
import { getItem } from '@/kit/storage'
import { getUserId } from '@/api/tokens'
import { useStore } from '@/store/root'

export async function restoreLogin() {
  const store = useStore()
  markCheckingCache()
  // An outside login that was left before its binding was done has to start again.
  if (getItem('token') && getItem('thirdLoginType')) store.logout({ isExpired: true })
  if (getItem('token') && !getItem('userInfo')) await store.updateUserInfo({ force: true })
  const token = getItem('token')
  const user = getItem('userInfo')
  if (!token || !user) return markGuest()
  const token_time = Number(getItem('token_time'))
  await store.loginAction({ user, token, token_time, noJump: true, isAuto: true })
}

/** In another window of the browser somebody may have logged in or out. */
export async function followOtherWindows() {
  const { userInfo, hasLogin } = useStore()
  if (getUserId() === (userInfo.uid ?? false)) return
  const logins = [...pageStack.value].reverse().findIndex(({ route }) => !route.startsWith('user/login-reg/'))
  if (!hasLogin && logins > 0) {
    // They need no login page here. The page that has asked for it takes them for a guest until it knows them.
    await restoreLogin()
    await back(logins)
  }
  restartApp()
}
