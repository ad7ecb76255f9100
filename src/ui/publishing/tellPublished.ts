import { toast } from '@/kit/dialogs'
import { getItem, setItem } from '@/kit/storage'

/** Says what an editor has left to say after it has published something. */
export function tellPublished() {
  const word = getItem('postSendMessage')
  if (word) toast(word)
  setItem('postSendMessage', '')
}
