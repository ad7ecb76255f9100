import { computed } from 'vue'
import { onPageShow } from '@/kit/page'
import { useStore } from '@/store/root'

export type Contact = 'phone' | 'email'
export const contactOf = (type?: string): Contact => (type === 'email' ? 'email' : 'phone')

/** What is bound to the member's account, for pages that are about it: asked for anew each time the page shows. */
export function useOwnAccount() {
  const store = useStore()
  onPageShow(store.getBindAccount)
  return computed(() => store.accountBindInfo)
}

/** The member's number or address, enciphered as the back end has sent it and wants it back. */
export async function boundAccount(contact: Contact) {
  const store = useStore()
  const field = `${contact}_enc` as const
  if (!store.accountBindInfo[field]) await store.getBindAccount()
  return store.accountBindInfo[field] ?? ''
}
