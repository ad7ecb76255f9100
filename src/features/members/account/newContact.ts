import { aesEncrypt } from '@/api/cipher'
import { isOk, reasonOf } from '@/api/reply'
import { checkVerifyBind, contactKind } from '@/api/account'
import { parseAddress } from '@/kit/address'
import { toast } from '@/kit/dialogs'
import { back, pageStack, redirect } from '@/kit/navigation'
import type { Address } from '@/kit/route'
import { dropWriting, heldUntilRestart } from '@/store/keptWriting'
import { useStore } from '@/store/root'
import type { Contact } from './useOwnAccount'

interface NewContact {
  value: string
  code: string
  /** When the next code may be asked for, in ms. */
  waitEnd: number
}

/** The number or address that the account is about to get; it goes from page to page, but into no address. */
const nameOf = (contact: Contact) => `new ${contact}`
export const newContact = (contact: Contact) =>
  heldUntilRestart(nameOf(contact), (): NewContact => ({ value: '', code: '', waitEnd: 0 }))

/**
 * Gives the account a new number or address. Returns the reason of a refusal, or an empty text. An answer may get lost,
 * and each code is good for one call: so what the account has afterwards counts.
 */
export async function bindContact(contact: Contact, value: string, quick_verify: string) {
  const store = useStore()
  const phone = aesEncrypt(value)
  const reply = await checkVerifyBind({ phone, quick_verify, type: contactKind(value) })
  const renewed = store.getBindAccount()
  if (!isOk(reply)) {
    await renewed
    if (store.accountBindInfo[`${contact}_enc`] !== encodeURIComponent(phone)) return reasonOf(reply)
  }
  dropWriting(nameOf(contact))
  toast('绑定成功')
  return ''
}

/** Leaves all pages of the change, and opens the overview of the account anew. */
export async function backToOverview(overview: Address) {
  const stack = pageStack.value
  const folder = parseAddress(overview).route.replace(/[^/]+$/, '')
  const first = stack.findIndex(({ route }) => route.startsWith(folder))
  if (first >= 0) await back(stack.length - 1 - first)
  await redirect(overview)
}
