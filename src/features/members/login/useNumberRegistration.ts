import { computed, ref, toRef, watch } from 'vue'
import { aesEncrypt } from '@/api/cipher'
import { isOk } from '@/api/reply'
import { quickLoginOld, quickVerify } from '@/api/account'
import { getPlatformName } from '@/kit/shell'
import { invitedBy } from '@/store/invitation'
import { isBindablePhone, readPhone } from '@/ui/fields/accountRules'
import { useCodeRequest } from '@/ui/fields/useCodeRequest'
import { useComplaint } from '@/ui/fields/useComplaint'
import { useTyped } from './typed'
import { useLoginAttempt } from './useLoginAttempt'

/** "138 0000 0001", also while it is typed. */
export const groupedPhone = (text: string) =>
  readPhone(text)
    .replace(/^(\d{3})(\d)/, '$1 $2')
    .replace(/^(\d{3} \d{4})(\d)/, '$1 $2')

/**
 * Registers a number with a code and no password. A number that has an account already logs in. Some sites take only
 * invited people; an administrator's link brings a key.
 */
export function useNumberRegistration(mustInvite: () => boolean, register_key = '') {
  const typed = useTyped()
  const phone = ref(groupedPhone(typed.account))
  const number = computed(() => readPhone(phone.value))
  watch(number, text => (typed.account = text))
  const code = toRef(typed.registration, 'code')
  // A link may have brought one: the start of the app has kept it.
  const invite = ref(invitedBy.get() ?? '')

  const request = useCodeRequest(typed.registration)
  const { wrong, complain } = useComplaint<'invite' | 'phone' | 'code'>()
  const attempt = useLoginAttempt()

  function fits({ withCode = false } = {}) {
    if (!isBindablePhone(number.value)) void complain('phone', '请输入正确的手机号')
    else if (withCode && !code.value) void complain('code', '请输入验证码')
    else if (mustInvite() && !invite.value) void complain('invite', '请输入邀请码')
    else return true
    return false
  }

  return {
    phone,
    code,
    invite,
    request,
    wrong,

    ask: () =>
      fits() &&
      request.send(() => quickVerify({ phone: aesEncrypt(number.value), code: invite.value, new_user: 1 })),

    async register() {
      if (!fits({ withCode: true })) return
      await attempt(async () => {
        const reply = await quickLoginOld({
          phone: aesEncrypt(number.value),
          quick_verify: code.value,
          invite_code: invite.value,
          platform: getPlatformName(),
          register_key,
        })
        // For a new account the answer says so, beside the login.
        if (!isOk(reply) || !('reg_time' in reply) || !Number(reply.reg_time)) return reply
        return { ...reply, data: { ...reply.data, reg_time: Number(reply.reg_time), info: '注册成功' } }
      })
    },
  }
}
