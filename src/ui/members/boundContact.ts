import { toast } from '@/kit/dialogs'
import { useStore } from '@/store/root'
import { unlessLeft } from '../unlessLeft'

/**
 * The number or address of the member's account, for a way that depends on it: an empty text when none is bound. Nothing
 * when nobody can say; then the way isn't taken, and the member knows why.
 */
export async function boundContact(contact: 'phone' | 'email') {
  const store = useStore()
  const isUnknown = () => store.accountBindInfo[contact] === undefined
  if (isUnknown() && (await unlessLeft(store.getBindAccount())) === false) return
  if (isUnknown()) toast('网络繁忙')
  return store.accountBindInfo[contact]
}
