import { infoOf, isOk, type Reply } from '@/api/reply'
import { toast } from '@/kit/dialogs'

/**
 * Shows a change before the back end has agreed to it. `flip` makes the change and takes it back: it runs a
 * second time when the back end refuses or can't be reached, and the member learns why.
 */
export async function tryChange<Data>(
  flip: () => void,
  call: Promise<Reply<Data>>,
): Promise<Reply<Data> | undefined> {
  flip()
  const reply = await call.catch(() => false as const)
  if (isOk(reply)) return reply
  flip()
  toast(reply ? infoOf(reply) : '网络繁忙')
  return undefined
}
