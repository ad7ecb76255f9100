import { computed } from 'vue'
import type { Byline } from '@/api/nameless'
import { isOk, reasonOf, type Reply } from '@/api/reply'
import { ask, toast } from '@/kit/dialogs'
import { stayed, topPage } from '@/kit/navigation'
import { emit } from '@/store/events'
import { withSpinner } from '@/ui/withSpinner'

/** What is known of a member's name where they write: a post, a comment, an answer to a questionnaire. */
export interface Signing {
  /** Whether they hide their name. Nothing until they have chosen. */
  chosen?: boolean
  /** Whether they have hidden it here before: then they go on so. Say yes where nobody knows. */
  wasHidden?: boolean
  /** Whether this place takes what comes without a name. Nothing until that is known. */
  mayHide?: boolean
  /** It is somebody else's: only they can agree to show a name that they have hidden. */
  isOthers?: boolean
}

/** For what stands there without a name in any case. */
export const noByline = 0 as Byline
/** For a draft, which nobody else sees: what its writer has chosen so far. */
export const draftByline = (hides: boolean) => (hides ? 1 : 0) as Byline

/**
 * The tick with which members hide their name, and their byline. Everything that they write asks here. `choose`
 * notes what they have ticked; `renew` asks whether names can still be hidden, as others may have changed it since the
 * page was opened.
 */
export function useByline(
  signing: () => Signing,
  choose: (hides: boolean) => void,
  renew: () => Promise<Reply>,
) {
  const hidesName = () => signing().chosen ?? signing().wasHidden ?? false
  return {
    mayHide: computed(() => !!signing().mayHide),
    nameless: computed({ get: hidesName, set: choose }),

    /** Nothing when it mustn't go out: its writer wants to stay unnamed, and can't any more. */
    async sign(isHere = stayed()): Promise<Byline | undefined> {
      // What stands ticked when they send it is their choice, whatever comes late.
      if (hidesName()) choose(true)
      if (hidesName() || signing().mayHide === undefined) {
        const page = topPage.value
        const reply = await withSpinner(renew())
        if (!isOk(reply)) {
          toast(reasonOf(reply))
          return void emit('refused', page)
        }
      }
      if (!hidesName()) return 0 as Byline
      if (signing().mayHide) return 1 as Byline
      // Elsewhere nobody would know what the question is about.
      if (!isHere()) return void toast('这里不能匿名，内容还没有发出')
      if (signing().isOthers) return void toast('作者是匿名发布的，这里不能匿名')
      if (!(await ask({ content: '这里不能匿名，继续会显示你的名字', confirmText: '继续' }))) return undefined
      // Whoever has agreed isn't asked again after a refusal.
      choose(false)
      return 0 as Byline
    },
  }
}
