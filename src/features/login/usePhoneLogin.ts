/*
 * Keeps number, code and waiting time in the state that the login pages share, so they outlast a
 * change of page. A code is requested first; login then checks the fields in order, has the code
 * checked, and registers the number with the same code if the answer calls it new.
 */
import { ref, toRef, watch } from 'vue'
import { aesEncrypt } from '@/api/cipher'
import { infoOf, type Reply } from '@/api/reply'
import { quickCheckVerify, quickRegister, quickVerify } from '@/api/user'
import { getPlatformName } from '@/kit/shell'
import { useInit } from '@/store/init'
import { isPhone, readPhone } from '@/ui/fields/accountRules'
import { useCodeRequest } from '@/ui/fields/useCodeRequest'
import { useComplaint } from '@/ui/fields/useComplaint'
import { useTyped } from './typed'
import { useLoginAttempt } from './useLoginAttempt'

/**
 * Only the number 0 counts. A text "0", a null or an absent field leaves the reply to be read as
 * an ordinary login answer.
 */
const isNewNumber = ({ data }: Reply) =>
  typeof data === 'object' && data !== null && 'is_exit' in data && data.is_exit === 0

/** Logging in with a number and the code that is sent to it. A new number is registered on the way. */
export function usePhoneLogin() {
  const init = useInit()
  const typed = useTyped()
  // An e-mail address typed on another login page leaves this field empty. The watch isn't
  // immediate, so the shared account keeps that address until the number is edited.
  const phone = ref(typed.account.includes('@') ? '' : readPhone(typed.account))
  watch(phone, text => (typed.account = text))
  const code = toRef(typed, 'code')

  const request = useCodeRequest(toRef(typed, 'codeWaitEnd'))
  const { wrong, complain } = useComplaint<'phone' | 'code'>()

  /** True when a code is on its way. */
  async function sendCode() {
    const sent = await request.send(async () => {
      const reply = await quickVerify({ phone: aesEncrypt(phone.value), send_type: '' })
      if (infoOf(reply) !== '未开通手机号短信快捷注册') return reply
      return { ...reply, data: { info: '该账号尚未注册，请先注册' } }
    })
    // Cleared only after a successful request, so a failed one leaves the typed code alone.
    if (sent) code.value = ''
    return sent
  }

  const { busy, attempt } = useLoginAttempt()

  async function login() {
    if (!phone.value) return complain('phone', '请输入手机号')
    if (!isPhone(phone.value)) return complain('phone', '请输入正确格式的手机号')
    if (!code.value) return complain('code', '请输入验证码')
    const refused = await attempt(async () => {
      const account = { phone: aesEncrypt(phone.value) }
      const reply = await quickCheckVerify({ ...account, quick_verify: code.value })
      if (!isNewNumber(reply)) return reply
      const { invite_open, is_invite } = init.config
      // Both settings must be non-zero. An absent one gives NaN, which counts as off, and the
      // number is registered at once.
      if (Number(invite_open) && Number(is_invite)) return '/user/login-reg/input-code'
      const platform = getPlatformName()
      return quickRegister({ ...account, platform, invite_code: '', type: 'mobile', verify: code.value })
    })
    if (refused) await complain('code')
  }

  return { phone, code, request, sendCode, wrong, busy, login }
}
