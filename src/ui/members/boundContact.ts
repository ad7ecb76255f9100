import { toast } from '@/kit/dialogs'
import { useStore } from '@/store/root'
import { unlessLeft } from '../unlessLeft'

/**
 * The phone number or e-mail address that is bound to the member's account; an empty text when there is none. Nothing
 * when the back end doesn't tell: the member has heard why, and the caller stops there.
 */
export async function boundContact(contact: 'phone' | 'email') {
  const store = useStore()
  const isUnknown = () => store.accountBindInfo[contact] === undefined
  if (isUnknown() && (await unlessLeft(store.getBindAccount())) === false) return
  if (isUnknown()) toast('网络繁忙')
  return store.accountBindInfo[contact]
}
