import { type ForumClass, forumSendClass } from '@/api/forums'
import { type Id, isLost, isOk, wordsOf } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import { keptUntilLogout } from '@/store/keptUntilLogout'
import { withSpinner } from '@/ui/withSpinner'

/** What `forumSendClass` brings. */
export const seenClasses = (fid: Id) => keptUntilLogout<{ list: ForumClass[] }>(`classes-${fid}`)

/**
 * Asks whether a forum has classes to choose from; their picker then shows them at once. Gives a function that waits for
 * it; nothing when no answer came.
 */
export function askClasses(fid: Id) {
  const copy = seenClasses(fid)
  const call = forumSendClass({ forum_id: fid })
  return async (): Promise<boolean | undefined> => {
    const reply = await withSpinner(call)
    if (isLost(reply)) return void toast(wordsOf(reply))
    if (!isOk(reply) || !reply.data.list?.length) return false
    copy.set(reply.data)
    return true
  }
}
export const hasClasses = (fid: Id) => askClasses(fid)()
