import { ref } from 'vue'
import { isAccepted, reasonOf } from '@/api/accountReply'
import { aesEncrypt } from '@/api/cipher'
import { infoOf, type Reply } from '@/api/reply'
import { checkVerifyBind, emailSend, quickVerify } from '@/api/user'
import { parseAddress } from '@/kit/address'
import { back, pageStack, redirect } from '@/kit/navigation'
import type { Contact } from './useOwnAccount'

/** On its way from the page where it is typed to the one that asks for its code; never in an address. */
export const typedContact = ref('')

export const sendNewCode = (contact: Contact, value: string) =>
  contact === 'phone'
    ? quickVerify({ phone: aesEncrypt(value), send_type: 'bind' })
    : emailSend({ email: aesEncrypt(value) })

export const bindContact = (contact: Contact, value: string, quick_verify: string) =>
  checkVerifyBind({ phone: aesEncrypt(value), quick_verify, type: contact === 'phone' ? 'mobile' : 'email' })

/** Why a number or address wasn't bound; some refusals come as "ok". */
export function bindingRefusal(reply: Reply) {
  if (!isAccepted(reply)) return reasonOf(reply)
  const info = infoOf(reply)
  return ['绑定邮箱失败', '绑定手机失败'].includes(info) ? info : ''
}

/** Opens the page where the change began anew, in the place of all that have been opened since. */
export async function returnTo(address: string) {
  const stack = pageStack.value
  const below = stack.findIndex(({ route }) => route === parseAddress(address).route)
  if (below >= 0) await back(stack.length - 1 - below)
  await redirect(address)
}
