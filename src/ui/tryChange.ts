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

/**
 * What a call has left on that turns something over from whatever it was at the back end, which tells so in words alone.
 * They count where they name the opposite of what was `wanted`: "操作成功", or nothing, names neither.
 */
export function leftOn(reply: Reply, name: string, wanted: boolean) {
  const words = wordsOf(reply)
  return words.includes('取消') ? false : wanted || words.includes(name)
}
