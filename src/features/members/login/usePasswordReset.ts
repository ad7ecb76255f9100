import { aesEncrypt } from '@/api/cipher'
import { isOn } from '@/api/reply'
import { bindingEmailSend, quickVerify } from '@/api/account'
import { typed } from './typed'
import { useContactForm } from './useContactForm'
import { useLoginMethods } from './useLoginMethods'
import { useNewPassword } from './useNewPassword'

/** Resets a forgotten password. */
export function usePasswordReset() {
  const form = useContactForm(typed.reset)
  const { byEmail, contact, password, code } = form
  const { busy, save } = useNewPassword()

  const { method, loadMethods } = useLoginMethods()
  const isOpen = (sign: string) => isOn(method(sign)?.status)
  void loadMethods().then(() => {
    byEmail.value = !isOpen('mobile_password') || (isOpen('email') && typed.account.includes('@'))
  })

  async function sendCode() {
    const account = aesEncrypt(contact.value)
    const sent = await form.request.send(() =>
      byEmail.value
        ? bindingEmailSend({ email: account })
        : quickVerify({ phone: account, send_type: 'forget' }),
    )
    if (sent) code.value = ''
  }

  async function complete() {
    if (!form.isComplete()) return
    const reason = await save(contact.value, code.value, password.value)
    if (reason.includes('验证码')) await form.complain('code')
    else if (!reason) password.value = code.value = ''
  }

  return { form, isOpen, busy, sendCode, complete }
}
