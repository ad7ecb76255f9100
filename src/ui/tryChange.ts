import type { Open } from '@/api/call'
import { isOk, type OkReply, type Reply, wordsOf } from '@/api/reply'
import { watchMember } from '@/api/tokens'
import { toast } from '@/kit/dialogs'
import { useStore } from '@/store/root'
import { singly } from './singly'

export interface Change<Data> {
  /** Whether it is on now. Missing where it can't be taken back. */
  isOn?: () => boolean
  /** Shows the new state, wherever the page tells it. */
  show: (on: boolean) => unknown
  /** `open` opens a call that only this function makes. Without an answer nothing has changed, and nobody is told. */
  call: (on: boolean, open: Open<'tryChange'>) => Promise<Reply<Data> | undefined>
  /** What the member hears once the back end has agreed. */
  words?: (reply: OkReply<Data>, on: boolean) => string
}

const locks = new Map<string, (task: () => Promise<void>) => Promise<void>>()

/**
 * Switches something on or off for a member, such as a like. It shows at once, and is taken back when the back end
 * refuses or can't be reached; then the member learns why. Guests log in first. `name` tells it apart from everything
 * else: until the answer has come, it can't be switched again, and a double tap counts as one.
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
    const isSame = watchMember()
    const ask = () => call(on, ({ opened }) => opened)
    const first = await ask()
    // Most calls only turn over what is on, and the page may have been wrong about that: a second one puts it right.
    const reply = first && isOk(first) && isOnAfter(first, on) !== on ? await ask() : first
    // They have logged out: a guest likes nothing.
    if (!isSame()) return void show(false)
    // A list that was asked for before the tap may have come since, and have changed it back.
    show((!!reply && isOk(reply)) === on)
    if (!reply) return
    if (!isOk(reply)) return void toast(wordsOf(reply))
    agreed = reply
    if (words) toast(words(reply, on))
  })
  return agreed
}

/**
 * Only the back end's words tell it, such as "取消收藏成功" or "不再关注". With others, as in "操作成功", it is as `wanted`.
 */
function isOnAfter(reply: Reply, wanted: boolean) {
  const words = wordsOf(reply)
  return !/取消|解除|移除|删除|不再/.test(words) && (wanted || /关注|收藏|点赞|置顶|已拉黑/.test(words))
}
