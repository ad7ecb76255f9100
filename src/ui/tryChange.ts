import { isOk, type OkReply, type Reply, wordsOf } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import { useStore } from '@/store/root'
import { singly } from './singly'

interface Change<Data> {
  /** How it is now. Left out by what can't be taken back. */
  isOn?: () => boolean
  /** Shows how it is, wherever that is told. */
  show: (on: boolean) => unknown
  call: (on: boolean) => Promise<Reply<Data>>
  /** What the member hears once the back end has agreed. */
  words?: (reply: OkReply<Data>, on: boolean) => string
}

const locks = new Map<string, (task: () => Promise<void>) => Promise<void>>()

/**
 * Turns something over for a member: a like, a collection. It shows at once, and is taken back when the back end refuses
 * or can't be reached; then the member learns why. Guests log in first. `name` tells it apart from everything else: its
 * next change waits for the answer, and a double tap is one.
 */
export async function tryChange<Data>(
  name: string,
  { isOn = () => false, show, call, words }: Change<Data>,
): Promise<OkReply<Data> | undefined> {
  const lock = locks.get(name) ?? singly(task => task())
  locks.set(name, lock)
  let agreed: OkReply<Data> | undefined
  await lock(async () => {
    if (!(await useStore().checkLogin())) return
    const on = !isOn()
    show(on)
    const reply = await call(on)
    // A list that was asked for before the tap may have come since, and have changed it back.
    show(isOk(reply) === on)
    if (!isOk(reply)) return void toast(wordsOf(reply))
    agreed = reply
    if (words) toast(words(reply, on))
  })
  return agreed
}

/**
 * What a call has left on that turns something over from whatever it was at the back end, which tells so in words alone.
 * They count where they name the opposite of what was `wanted`: "操作成功", or nothing, names neither.
 */
export function leftOn(reply: Reply, name: string, wanted: boolean) {
  const words = wordsOf(reply)
  return words.includes('取消') ? false : wanted || words.includes(name)
}
