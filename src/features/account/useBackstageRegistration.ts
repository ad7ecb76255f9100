/*
 * Holds the fields and the two steps of registering a phone number: `ask` requests a code for it,
 * and `register` hands in the number, that code, the invite code and the key from the link. Both
 * check the number before the invite code and stop at the first thing that is missing, so nothing
 * is sent until all is there.
 */
import { computed, ref } from 'vue'
import { aesEncrypt } from '@/api/cipher'
import type { LoginResult } from '@/api/records'
import { isOk, type Reply } from '@/api/reply'
import { quickLoginOld, quickVerify } from '@/api/user'
import { useLoginAttempt } from '@/features/login'
import { toast } from '@/kit/dialogs'
import { usePage } from '@/kit/page'
import { getPlatformName } from '@/kit/shell'
import { getItem } from '@/kit/storage'
import { useInit } from '@/store/init'
import { launched } from '@/store/launched'
import { isBindablePhone, readPhone } from '@/ui/fields/accountRules'
import { useCodeRequest } from '@/ui/fields/useCodeRequest'
import { useComplaint } from '@/ui/fields/useComplaint'

/** "138 0000 0001", also while it is typed. */
export const groupedPhone = (text: string) =>
  readPhone(text)
    .replace(/^(\d{3})(\d)/, '$1 $2')
    .replace(/^(\d{3} \d{4})(\d)/, '$1 $2')

/** Registers a number, or logs in whom it belongs to, with the key of an administrator's link. */
export function useBackstageRegistration() {
  const init = useInit()
  // A link without a key gives an empty one, which is sent along as it is.
  const { key = '' } = usePage().query
  const phone = ref('')
  const number = computed(() => readPhone(phone.value))
  const code = ref('')
  const request = useCodeRequest()
  const { wrong, complain } = useComplaint<'phone' | 'code'>()
  const { busy, attempt } = useLoginAttempt()

  function fits() {
    if (isBindablePhone(number.value)) return true
    void complain('phone', '请输入正确的手机号')
    return false
  }

  /** The start of the app has kept the one that the link has brought. */
  async function inviteCode() {
    // Reading the item before the start has finished could miss the code of the link that has just
    // been opened.
    await launched
    return getItem('invite_code')
  }
  function isInvited(code: string) {
    // A code is missed only when both settings are numbers other than 0. With `need_invite` "1"
    // and `invite_open` "0", or with one of them not set, the member goes on without it.
    const { need_invite, invite_open } = init.config
    if (code || !Number(need_invite) || !Number(invite_open)) return true
    toast('请输入邀请码')
    return false
  }

  return {
    phone,
    code,
    request,
    wrong,
    busy,

    async ask() {
      if (!fits()) return
      const invite = await inviteCode()
      if (isInvited(invite))
        await request.send(() => quickVerify({ phone: aesEncrypt(number.value), code: invite, new_user: 1 }))
    },

    async register() {
      if (!fits()) return
      if (!code.value) return complain('code', '请输入验证码')
      const invite_code = await inviteCode()
      if (!isInvited(invite_code)) return
      await attempt(async () => {
        // A request that fails is turned into a reply with code 0, so `attempt` gets a refusal
        // with a text to show instead of an exception.
        const reply = await quickLoginOld({
          phone: aesEncrypt(number.value),
          quick_verify: code.value,
          invite_code,
          platform: getPlatformName(),
          register_key: key,
        }).catch((): Reply<LoginResult> => ({ code: 0, msg: 'error', data: '未知异常，请稍候重试' }))
        // A new account is told beside the login itself.
        if (!isOk(reply) || !('reg_time' in reply) || !Number(reply.reg_time)) return reply
        // Moves `reg_time` from beside the data into it, as a number: "5" next to `data` becomes 5
        // inside it. With "0" or no such field, the reply has been returned unchanged above.
        return { ...reply, data: { ...reply.data, reg_time: Number(reply.reg_time), info: '注册成功' } }
      })
    },
  }
}
