/*
 * Sends a code to a number or an address and saves a new password with it. The contact form holds
 * the fields and their checks, and the reason that saving gives back decides what happens to them.
 */
import { aesEncrypt } from '@/api/cipher'
import { bindingEmailSend, quickVerify } from '@/api/account'
import { typed } from './typed'
import { useContactForm } from './useContactForm'
import { isOffered } from './useLoginMethods'
import { useNewPassword } from './useNewPassword'

/** Resets a forgotten password. */
export function usePasswordReset() {
  const form = useContactForm(typed.reset, isOffered)
  const { byEmail, contact, password, code } = form
  const save = useNewPassword()

  function sendCode() {
    // Encrypted before the request starts, so a later edit of the field doesn't change where the
    // code goes.
    const account = aesEncrypt(contact.value)
    return form.request.send(() =>
      byEmail.value
        ? bindingEmailSend({ email: account })
        : quickVerify({ phone: account, send_type: 'forget' }),
    )
  }

  async function complete() {
    if (!form.isComplete()) return
    const reason = await save(contact.value, code.value, password.value)
    // An empty reason means success. Then the password and the used code are wiped; after a
    // failure they stay for another try.
    if (reason.includes('验证码')) await form.complain('code')
    else if (!reason) password.value = code.value = ''
  }

  return { form, sendCode, complete }
}
