import { computed } from 'vue'
import { isOk, reasonOf, type Reply } from '@/api/reply'
import { ask } from '@/kit/dialogs'
import { tellRefusal } from '@/ui/tellRefusal'
import { withSpinner } from '@/ui/withSpinner'

/** What is known of a member's name where they write: a post, a comment, an answer to a questionnaire. */
export interface Signing {
  /** Whether they hide their name. Nothing until they have chosen. */
  chosen?: boolean
  /** Whether they have hidden it here before: then they go on so. Say yes where nobody knows. */
  wasHidden?: boolean
  /** Whether this place takes what comes without a name. */
  mayHide: boolean
}

const hidesName = ({ chosen, wasHidden = false }: Signing) => chosen ?? wasHidden

/**
 * Under which name something goes out, as the back end is told: 1 for none. Everything that members write asks here.
 * Nothing when it mustn't go out: its writer wants to stay unnamed, and can't any more.
 */
export async function signatureOf(signing: Signing): Promise<0 | 1 | undefined> {
  if (!hidesName(signing)) return 0
  if (signing.mayHide) return 1
  return (await ask({ content: '这里不能匿名，继续会显示你的名字', confirmText: '继续' })) ? 0 : undefined
}

/**
 * The tick with which members hide their name, and their signature. `choose` notes what they have ticked; `renew` asks
 * whether names can still be hidden, as others may have changed it since the page was opened.
 */
export function useSignature(
  signing: () => Signing,
  choose: (hides: boolean) => void,
  renew: () => Promise<Reply>,
) {
  return {
    mayHide: computed(() => signing().mayHide),
    nameless: computed({ get: () => hidesName(signing()), set: choose }),
    async sign() {
      if (signing().mayHide && hidesName(signing())) {
        const reply = await withSpinner(renew())
        if (!isOk(reply)) return void tellRefusal(reasonOf(reply))
      }
      const signature = await signatureOf(signing())
      // Whoever has agreed isn't asked again after a refusal.
      if (signature === 0 && hidesName(signing())) choose(false)
      return signature
    },
  }
}
