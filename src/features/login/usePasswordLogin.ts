/*
 * Checks the typed account and password one after the other, stopping at the first fault with a
 * toast, then sends both enciphered through the shared login attempt.
 */
import { ref, toRef } from 'vue'
import { aesEncrypt } from '@/api/cipher'
import { passwordLogin } from '@/api/user'
import { toast } from '@/kit/dialogs'
import { isEmail, isPhone } from './accountRules'
import { useTyped } from './typed'
import { useLoginAttempt } from './useLoginAttempt'

/** Logging in with a number or an address, and a password. */
export function usePasswordLogin() {
  const username = toRef(useTyped(), 'account')
  const password = ref('')
  const { busy, attempt } = useLoginAttempt()

  async function login() {
    // Spaces go before the kind is chosen: "138 0000 0001" becomes "13800000001", which has no @
    // and so must pass isPhone.
    const account = username.value.replace(/\s/g, '')
    const type = account.includes('@') ? 'email' : 'mobile'
    if (!account) return toast('请输入您的账号')
    if (!password.value) return toast('请输入您的密码')
    if (type === 'mobile' && !isPhone(account)) return toast('请输入正确格式的手机号')
    if (type === 'email' && !isEmail(account)) return toast('请输入正确格式的邮箱')
    await attempt(() =>
      passwordLogin({ phone: aesEncrypt(account), password: aesEncrypt(password.value), type }),
    )
  }

  return { username, password, busy, login }
}
