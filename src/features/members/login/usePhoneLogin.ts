/*
 * Logs a number in with a code, in two steps that look like one to the member: the code is
 * checked, and if the number turns out to be unknown, the same code registers it. The number is
 * kept in step with the account that the other forms use.
 */
import { ref, toRef, watch } from 'vue'
import { isUnknown, loginOf } from '@/api/accountReply'
import { aesEncrypt } from '@/api/cipher'
import { infoOf } from '@/api/reply'
import { quickCheckVerify, quickVerify } from '@/api/account'
import { isPhone, readPhone } from '@/ui/fields/accountRules'
import { useCodeRequest } from '@/ui/fields/useCodeRequest'
import { useComplaint } from '@/ui/fields/useComplaint'
import { registerOnTheWay } from './registration'
import { useTyped } from './typed'
import { useLoginAttempt } from './useLoginAttempt'

/** Logs in with a number and the code that is sent to it. A new number is registered first. */
export function usePhoneLogin() {
  const typed = useTyped()
  // An e-mail address typed in another form isn't taken over. It stays in the shared account until
  // this field changes, as the watcher doesn't run at the start.
  const phone = ref(typed.account.includes('@') ? '' : readPhone(typed.account))
  watch(phone, text => (typed.account = text))
  const code = toRef(typed.login, 'code')

  const request = useCodeRequest(typed.login)
  const { wrong, complain } = useComplaint<'phone' | 'code'>()

  /** Sends a code. `true`: it is on its way. */
  const sendCode = () =>
    request.send(async () => {
      const reply = await quickVerify({ phone: aesEncrypt(phone.value), send_type: '' })
      // Where texts don't register new numbers, the member is told to register first. The rest of
      // the reply is kept, so it still counts as the refusal it was.
      if (infoOf(reply) !== '未开通手机号短信快捷注册') return reply
      return { ...reply, data: { info: '该账号尚未注册，请先注册' } }
    })

  const attempt = useLoginAttempt()

  async function login() {
    if (!phone.value) return complain('phone', '请输入手机号')
    if (!isPhone(phone.value)) return complain('phone', '请输入正确格式的手机号')
    if (!code.value) return complain('code', '请输入验证码')
    const reason = await attempt(async () => {
      const reply = await quickCheckVerify({ phone: aesEncrypt(phone.value), quick_verify: code.value })
      // A wrong code or another refusal ends here. Registration follows only when the reply says
      // that the account is unknown.
      if (loginOf(reply) || !isUnknown(reply)) return reply
      return registerOnTheWay({ account: phone.value, code: code.value })
    })
    // Marks the field when the reason speaks of the code, whichever of the two calls gave it.
    if (reason.includes('验证码')) await complain('code')
  }

  return { phone, code, request, sendCode, wrong, login }
}
