import { isOk, type OkReply, type Reply, wordsOf } from '@/api/reply'
import { toast } from '@/kit/dialogs'

/**
 * Shows a change before the back end has agreed to it: `show(on)` at once, and `show(!on)` when the back end refuses or
 * can't be reached. Then the member learns why.
 */
export async function tryChange<Data>(
  show: (on: boolean) => unknown,
  on: boolean,
  call: Promise<Reply<Data>>,
): Promise<OkReply<Data> | undefined> {
  show(on)
  const reply = await call
  if (isOk(reply)) return reply
  show(!on)
  toast(wordsOf(reply))
  return undefined
}
