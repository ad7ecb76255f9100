import { computed } from 'vue'
import { push } from '@/kit/navigation'
import { onPageShow } from '@/kit/page'
import type { Address } from '@/kit/route'
import { useStore } from '@/store/root'
import { boundContact } from '@/ui/members/boundContact'
import { singly } from '@/ui/singly'

export type Contact = 'phone' | 'email'
export const contactOf = (type?: string): Contact => (type === 'email' ? 'email' : 'phone')

/** What is bound to the member's account, for pages that are about it: asked for anew each time the page shows. */
export function useOwnAccount() {
  const store = useStore()
  onPageShow(store.getBindAccount)
  return computed(() => store.accountBindInfo)
}

/** The rows of the member's number and address: `roadTo` says where they lead, once it is known what is bound. */
export function useContactRows(roadTo: (contact: Contact, isBound: boolean) => Address) {
  const bound = useOwnAccount()
  const open = singly(async (contact: Contact) => {
    const known = await boundContact(contact)
    if (known !== undefined) await push(roadTo(contact, !!known))
  })
  const rowOf = (contact: Contact) => ({
    value: bound.value[contact] === '' ? '未绑定' : bound.value[contact],
    empty: !bound.value[contact],
    onClick: () => open(contact),
  })
  return { bound, rowOf }
}

/** The member's number or address, enciphered as the back end has sent it and wants it back. */
export async function boundAccount(contact: Contact) {
  const store = useStore()
  const field = `${contact}_enc` as const
  if (!store.accountBindInfo[field]) await store.getBindAccount()
  return store.accountBindInfo[field] ?? ''
}
