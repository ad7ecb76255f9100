import { aesEncrypt } from '@/api/cipher'
import { isOn } from '@/api/reply'
import { emailSend, quickVerify } from '@/api/account'
import { usePage } from '@/kit/page'
import { register } from './registration'
import { typed } from './typed'
import { useContactForm } from './useContactForm'
import { useLoginAttempt } from './useLoginAttempt'
import { useLoginMethods } from './useLoginMethods'

/** A new account with a password. */
export function useRegistration() {
  const { codeNum: invite } = usePage().query
  const form = useContactForm(typed.registration)
  const { byEmail, contact, password, code } = form
  const { busy, attempt } = useLoginAttempt()

  const { method, loadMethods } = useLoginMethods()
  const isOpen = (sign: string) => isOn(method(sign)?.status) && isOn(method(sign)?.is_register)
  void loadMethods().then(() => {
    byEmail.value = !isOpen('mobile_password') || (isOpen('email') && typed.account.includes('@'))
  })

  async function sendCode() {
    if (!form.mayAskForCode()) return
    const sent = await form.request.send(() =>
      byEmail.value
        ? emailSend({ email: aesEncrypt(contact.value) })
        : quickVerify({ phone: aesEncrypt(contact.value), new_user: 1, send_type: 'password' }),
    )
    if (sent) code.value = ''
  }

  async function complete() {
    if (!form.isComplete()) return
    const reason = await attempt(() =>
      register({ account: contact.value, code: code.value, password: password.value, invite }),
    )
    if (reason.includes('验证码')) await form.complain('code')
  }

  return { form, isOpen, busy, sendCode, complete }
}
