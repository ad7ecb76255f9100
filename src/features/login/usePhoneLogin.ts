import { ref, watch } from 'vue'
import { aesEncrypt } from '@/api/cipher'
import { infoOf, type Reply } from '@/api/reply'
import { quickCheckVerify, quickRegister, quickVerify } from '@/api/user'
import { toast } from '@/kit/dialogs'
import { push } from '@/kit/navigation'
import { getPlatformName } from '@/kit/shell'
import { useInit } from '@/store/init'
import { isPhone, readPhone } from './accountRules'
import { isAccepted, noAnswer, reasonOf } from './loginReply'
import { useTyped } from './typed'
import { useCountdown } from './useCountdown'
import { useLoginAttempt } from './useLoginAttempt'

const isNewNumber = ({ data }: Reply) =>
  typeof data === 'object' && data !== null && 'is_exit' in data && data.is_exit === 0

/** Logging in with a number and the code that is sent to it. A new number is registered on the way. */
export function usePhoneLogin() {
  const init = useInit()
  const typed = useTyped()
  const phone = ref(typed.account.includes('@') ? '' : readPhone(typed.account))
  const code = ref('')
  watch(phone, text => (typed.account = phone.value = readPhone(text)))
  watch(code, text => (code.value = text.replace(/\D/g, '').slice(0, 6)))

  const { secondsLeft, start } = useCountdown()
  const sending = ref(false)

  /** True when a code is on its way. */
  async function sendCode() {
    sending.value = true
    try {
      const reply = await quickVerify({ phone: aesEncrypt(phone.value), send_type: '' })
      const sent = isAccepted(reply)
      const text = sent ? infoOf(reply) : reasonOf(reply)
      if (text) toast(text === '未开通手机号短信快捷注册' ? '该账号尚未注册，请先注册' : text)
      if (sent) start()
      return sent
    } catch {
      toast(noAnswer)
      return false
    } finally {
      sending.value = false
    }
  }

  const { busy, attempt } = useLoginAttempt()

  async function login() {
    if (!phone.value) return toast('请输入手机号')
    if (!isPhone(phone.value)) return toast('请输入正确格式的手机号')
    if (!code.value) return toast('请输入验证码')
    await attempt(async () => {
      const account = { phone: aesEncrypt(phone.value) }
      const reply = await quickCheckVerify({ ...account, quick_verify: code.value })
      if (!isNewNumber(reply)) return reply
      const { invite_open, is_invite } = init.config
      if (Number(invite_open) && Number(is_invite)) {
        typed.code = code.value
        return void push('/user/login-reg/input-code')
      }
      const platform = getPlatformName()
      return quickRegister({ ...account, platform, invite_code: '', type: 'mobile', verify: code.value })
    })
  }

  return { phone, code, secondsLeft, sending, sendCode, busy, login }
}
