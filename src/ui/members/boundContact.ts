import { toast } from '@/kit/dialogs'
import { useStore } from '@/store/root'
import { answerHere } from '../answerHere'

/**
 * The number or address of the member's account, for a way that depends on it: an empty text when none is bound. Nothing
 * when nobody can say; then the way isn't taken, and the member knows why.
 */
export async function boundContact(contact: 'phone' | 'email') {
  const store = useStore()
  const isUnknown = () => store.accountBindInfo[contact] === undefined
  if (isUnknown() && (await answerHere(store.getBindAccount())) === false) return
  if (isUnknown()) toast('网络繁忙')
  return store.accountBindInfo[contact]
}
