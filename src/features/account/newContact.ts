import { reactive } from 'vue'
import { reasonOf } from '@/api/accountReply'
import { aesEncrypt } from '@/api/cipher'
import { infoOf, isAccepted, type Reply } from '@/api/reply'
import { checkVerifyBind, emailSend, quickVerify } from '@/api/user'
import { parseAddress } from '@/kit/address'
import { back, pageStack, redirect } from '@/kit/navigation'
import { writingInMemory } from '@/store/keptWriting'
import type { Contact } from './useOwnAccount'

interface NewContact {
  value: string
  code: string
  /** When the next code may be asked for, in ms. */
  waitEnd: number
}

/** The number or address that the account is about to get; it goes from page to page, but into no address. */
export const newContacts = writingInMemory((): NewContact => reactive({ value: '', code: '', waitEnd: 0 }))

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

/** Opens the overview of the account anew, in the place of all steps of the change. */
export async function returnTo(overview: string) {
  const stack = pageStack.value
  const folder = parseAddress(overview).route.replace(/[^/]+$/, '')
  const first = stack.findIndex(({ route }) => route.startsWith(folder))
  if (first >= 0) await back(stack.length - 1 - first)
  await redirect(overview)
}
