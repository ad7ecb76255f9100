import { toast } from '@/kit/dialogs'
import { takeHanded } from '@/store/opened'

/** Says what an editor has left to say after it has published something. */
export function tellPublished() {
  const word = takeHanded('postSendMessage')
  if (word) toast(word)
}
