/*
 * Checks what was typed, encrypts account and password, and sends them through the shared login
 * attempt. The attempt gives back a reason as text, which decides whether the password field is
 * marked.
 */
import { toRef } from 'vue'
import { aesEncrypt } from '@/api/cipher'
import { contactKind, passwordLogin } from '@/api/account'
import { isEmail, isPhone } from '@/ui/fields/accountRules'
import { useComplaint } from '@/ui/fields/useComplaint'
import { useTyped } from './typed'
import { useLoginAttempt } from './useLoginAttempt'

/** Logs in with a number or an address, and a password. */
export function usePasswordLogin() {
  const typed = useTyped()
  // Both refs write through to the shared form, so the account typed here is also there for the
  // login by code.
  const username = toRef(typed, 'account')
  const password = toRef(typed.login, 'password')
  const { wrong, complain } = useComplaint<'username' | 'password'>()
  const attempt = useLoginAttempt()

  async function login() {
    // Spaces inside count for nothing, too: "ab 12" is sent as "ab12", while the field keeps what
    // was typed.
    const account = username.value.replace(/\s/g, '')
    const type = contactKind(account)
    if (!account) return complain('username', '请输入您的账号')
    if (!password.value) return complain('password', '请输入您的密码')
    if (type === 'mobile' && !isPhone(account)) return complain('username', '请输入正确格式的手机号')
    // A kind other than these two goes to the server without a check of its form.
    if (type === 'email' && !isEmail(account)) return complain('username', '请输入正确格式的邮箱')
    const reason = await attempt(() =>
      passwordLogin({ phone: aesEncrypt(account), password: aesEncrypt(password.value), type }),
    )
    if (reason.includes('密码')) await complain('password')
  }

  return { username, password, wrong, login }
}
