/**
 * Where the login of the running app stands. While it is being settled, an answer that asks for a login
 * means nothing yet, and code that needs the outcome can wait for it.
 */
type State = 'pending' | 'checking_cache' | 'logged_in' | 'guest' | 'to_login_page'

let state: State = 'pending'
let waiting: (() => void)[] = []
let timeout: ReturnType<typeof setTimeout> | undefined

export const isLoginPending = () => state === 'pending' || state === 'checking_cache'

export function markCheckingCache() {
  state = 'checking_cache'
}

export const markLoggedIn = () => settle('logged_in')
export const markGuest = () => settle('guest')
const markToLoginPage = () => settle('to_login_page')

function settle(outcome: State) {
  clearLoginTimeout()
  state = outcome
  const callbacks = waiting
  waiting = []
  for (const callback of callbacks)
    try {
      callback()
    } catch (error) {
      console.error('[login-guard] cb error:', error)
    }
}

/** Applies the site's switch that everybody must log in ("1"). On "login_page" the caller opens the login page. */
export function applyMustLoginPolicy(mustLogin: unknown): 'login_page' | 'guest' {
  if (mustLogin === '1') {
    markToLoginPage()
    return 'login_page'
  }
  markGuest()
  return 'guest'
}

/** Runs the callback once it is known whether somebody is logged in. */
export function onLoginSettled(callback: () => void) {
  if (state === 'logged_in' || state === 'guest') callback()
  else waiting.push(callback)
}

export function startLoginTimeout(ms = 10_000, fallback?: () => void) {
  clearLoginTimeout()
  timeout = setTimeout(() => {
    console.warn(`[login-guard] 登录超时 (${ms}ms)，进入游客策略`)
    fallback?.()
  }, ms)
}

export const clearLoginTimeout = () => clearTimeout(timeout)

export function resetLoginGuard() {
  clearLoginTimeout()
  state = 'pending'
  waiting = []
}
