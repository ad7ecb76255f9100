import { contactKind, emailSend, quickVerify } from './account'
import { aesEncrypt } from './cipher'
import type { Flag } from './reply'

/**
 * Sends a code to the number or address that a member has typed. `more` goes with a number. It isn't beside the other
 * calls, which the app's start loads: that does without the cipher.
 */
export function sendCodeTo(account: string, more: { new_user?: Flag; send_type?: string } = {}) {
  const enciphered = aesEncrypt(account)
  return contactKind(account) === 'email'
    ? emailSend({ email: enciphered })
    : quickVerify({ phone: enciphered, ...more })
}
