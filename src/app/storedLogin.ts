import { isPartOfLogin } from '@/api/loginWatch'
import { restartApp } from '@/kit/history'
import { back, pagesAbove, relaunch } from '@/kit/navigation'
import { getUserId, loginEnd, loginToken, loginUser, outsideKind } from '@/api/session'
import { isLeadingOn } from '@/store/login'
import { useStore } from '@/store/root'
import { homePage, isWayBackOwn, leavePages } from '@/store/wayfinding'

export async function restoreLogin() {
  const store = useStore()
  // An outside login that was left before its binding was done has to start again.
  if (loginToken.get() && outsideKind.get()) store.logout({ isExpired: true })
  if (loginToken.get() && !loginUser.get()) await store.updateUserInfo({ force: true })
  const token = loginToken.get()
  const user = loginUser.get()
  if (!token || !user) return
  const token_time = Number(loginEnd.get() ?? 0)
  await store.loginAction({ user, token, token_time, isAuto: true })
}

/** Follows a login or logout in another window of the browser. */
export async function followOtherWindows() {
  const { userInfo, hasLogin } = useStore()
  /** For whom this window is drawn: as `getUserId` says it, false for a guest. */
  const reader = userInfo.uid ?? false
  const now = getUserId()
  // Whoever has just logged in here is led on in a moment.
  if (now === reader || isLeadingOn()) return
  const logins = pagesAbove(({ route }) => !isPartOfLogin(route))
  if (!hasLogin && logins > 0) {
    // The login pages aren't needed any more. The login comes first: the page below still takes the member for a guest.
    await restoreLogin()
    await (isWayBackOwn() ? back(logins) : relaunch(homePage))
  }
  // What one member had open is no page for the next one.
  if (reader && now) await relaunch(homePage)
  if (reader) leavePages(reader)
  restartApp()
}
