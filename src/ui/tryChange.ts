import { isOk, type OkReply, type Reply, wordsOf } from '@/api/reply'
import { toast } from '@/kit/dialogs'

/**
 * Shows a change before the back end has agreed to it. `flip` makes the change and takes it back: it runs a
 * second time when the back end refuses or can't be reached, and the member learns why.
 */
export async function tryChange<Data>(
  flip: () => void,
  call: Promise<Reply<Data>>,
): Promise<OkReply<Data> | undefined> {
  flip()
  const reply = await call
  if (isOk(reply)) return reply
  flip()
  toast(wordsOf(reply))
  return undefined
}
