/*
 * Registers an account with a password and logs it in through the shared attempt. The contact form
 * holds the fields, and an invitation code from the page's address goes along.
 */
import { isOn } from '@/api/reply'
import { sendCodeTo } from '@/api/sendCodeTo'
import { usePage } from '@/kit/page'
import { useInit } from '@/store/init'
import { register } from './registration'
import { typed } from './typed'
import { useContactForm } from './useContactForm'
import { useLoginAttempt } from './useLoginAttempt'
import { isOffered } from './useLoginMethods'

/** A new account with a password. */
export function useRegistration() {
  const { codeNum: invite } = usePage().query
  const init = useInit()
  // A way to log in isn't enough: its own switch for registration must be on as well. A way
  // without settings counts as closed.
  const form = useContactForm(
    typed.registration,
    sign => isOffered(sign) && isOn(init.config.login_set[sign]?.is_register),
  )
  const { contact, password, code } = form
  const attempt = useLoginAttempt()

  // Nothing is sent while the form forbids it; the caller then gets that refusal instead of the
  // result of sending.
  const sendCode = () =>
    form.mayAskForCode() &&
    form.request.send(() => sendCodeTo(contact.value, { new_user: 1, send_type: 'password' }))

  async function complete() {
    if (!form.isComplete()) return
    const reason = await attempt(() =>
      register({ account: contact.value, code: code.value, password: password.value, invite }),
    )
    if (reason.includes('验证码')) await form.complain('code')
  }

  return { form, sendCode, complete }
}
