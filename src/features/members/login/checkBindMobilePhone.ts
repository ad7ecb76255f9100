import { isMobile } from '@/api/bindings'
import { openLoginPage } from '@/api/loginWatch'
import type { LoginResult } from '@/api/records'
import { isOk } from '@/api/reply'
import { loginToken, outsideKind } from '@/api/session'
import { toast } from '@/kit/dialogs'
import { pageStack, redirect, topPage } from '@/kit/navigation'
import type { Address } from '@/kit/route'
import { useInit } from '@/store/init'
import { unboundLogin } from '@/store/member'
import { useStore } from '@/store/root'

/**
 * A login through another app counts once the account has the phone number, e-mail address or invite code that the site
 * asks for. False when the back end doesn't tell what the account has: then the login has to begin anew.
 */
export async function checkBindMobilePhone(is_new: LoginResult['is_new']): Promise<boolean> {
  const store = useStore()
  const page = topPage.value
  const init = useInit()
  if (!init.isKnown) void init.updateInitConfig()
  const reply = await isMobile()
  if (isOk(reply)) await init.known
  // Whoever closes the page meanwhile has given the login up.
  const isLeft = page && !pageStack.value.includes(page)
  const mustBind = String(init.config.other_login_must)
  if (isLeft || !isOk(reply)) {
    if (!store.hasLogin) loginToken.remove()
    unboundLogin.remove()
    outsideKind.remove()
    store.temporaryLoginStatus = undefined
    if (isLeft) return false
    toast('获取绑定状态失败')
    if (mustBind !== '0') void openLoginPage({ replaceAll: true })
    return false
  }
  const missing = Number(is_new) === 0 ? undefined : missingBinding(mustBind, reply.data)
  if (missing) {
    await redirect(missing)
    return true
  }
  outsideKind.remove()
  if (store.temporaryLoginStatus) await store.loginAction({ ...store.temporaryLoginStatus })
  return true
}

interface BindingState {
  is_bind_phone: unknown
  is_bind_email: unknown
  is_need_code: unknown
  is_bind_code?: unknown
}

/** The page where a member binds what the site's rule ("0" to "4") still asks for; nothing when there is all of it. */
export function missingBinding(rule: string, account: BindingState): Address | undefined {
  const lacks = (part: keyof BindingState) => Number(account[part]) === 0
  if (['1', '3'].includes(rule) && lacks('is_bind_phone')) return '/user/login-reg/wechat-bind'
  if (['2', '4'].includes(rule) && lacks('is_bind_email')) return '/user/login-reg/wechat-bind?type=email'
  const needsCode = rule === '0' && lacks('is_bind_phone') && lacks('is_bind_email') && !lacks('is_need_code')
  return needsCode && !account.is_bind_code ? '/user/login-reg/wechat-input-code' : undefined
}
