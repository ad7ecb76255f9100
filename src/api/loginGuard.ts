/**
 * Where the login of the running app stands. While it is being settled, an answer that asks for a login
 * means nothing yet, and code that needs the outcome can wait for it.
 */
type State = 'pending' | 'checking_cache' | 'in_progress' | 'logged_in' | 'guest' | 'failed' | 'to_login_page'

let state: State = 'pending'
let waiting: (() => void)[] = []
const usedCodes = new Set<string>()
let timeout: ReturnType<typeof setTimeout> | undefined

export const isLoginPending = () =>
  state === 'pending' || state === 'checking_cache' || state === 'in_progress'

export function markCheckingCache() {
  state = 'checking_cache'
}

export function markLoginInProgress() {
  state = 'in_progress'
}

export const markLoggedIn = () => settle('logged_in')
export const markGuest = () => settle('guest')
export const markLoginFailed = () => settle('failed')
export const markToLoginPage = () => settle('to_login_page')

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

/** Takes a site switch; on "login_page" the caller opens the login page. */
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

/** An outside account's code is good for one login. */
export function isOAuthCodeUsed(code: string): boolean {
  if (!code) return false
  const used = usedCodes.has(code)
  if (used) console.warn('[login-guard] OAuth code 重复使用，已拦截')
  usedCodes.add(code)
  return used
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
  usedCodes.clear()
}
