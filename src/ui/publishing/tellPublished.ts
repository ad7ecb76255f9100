import { toast } from '@/kit/dialogs'
import { takeNote } from '@/store/opened'

/** Says what an editor has left to say after it has published something. */
export function tellPublished() {
  const word = takeNote('postSendMessage')
  if (word) toast(word)
}
