import { isStale } from '@/api/asked'
import type { Open } from '@/api/call'
import { isLost, isOk, isRefusal, type OkReply, okReply, type Reply, wordsOf } from '@/api/reply'
import { forAsker, getUserId, watchMember } from '@/api/session'
import { toast } from '@/kit/dialogs'
import { phoneItem } from '@/kit/storage'
import { windowId } from '@/kit/windowId'
import { useStore } from '@/store/root'
import { alone } from './singly'

export interface Change {
  /** Whether it is on now. Missing where it can't be taken back. */
  isOn?: () => boolean
  /** Shows the new state, wherever the page tells it. */
  show: (on: boolean) => unknown
  /** `open` opens a call that only this function makes. Without an answer nothing has changed, and nobody is told. */
  call: (on: boolean, open: Open<'tryChange'>) => Promise<Reply | undefined>
  /** What the member hears once the back end has agreed. */
  words?: (reply: OkReply<unknown>, on: boolean) => string
  /**
   * Asks the back end whether it is on. Most calls only turn over what is on, and would take back what was switched on
   * another phone, or by a call whose answer got lost. So this is asked first, unless `isOld` knows that the page is
   * fresh. `undefined` is for calls that say themselves what is to be on.
   */
  look: ((wanted: boolean) => Promise<Reply<boolean>>) | undefined
  isOld?: () => boolean
  /** For a call whose answer tells in one exact text whether it is on now. */
  isOnAfter?: (reply: OkReply<unknown>, wanted: boolean) => boolean
}

/** What may have been changed by a call whose answer got lost. */
const unsure = new Set<string>()

/** What was switched in the last minute, and in which window: no other one knows of it. */
const switched = phoneItem<{ whose: string; window: string; time: number }[]>('switched')
function noteSwitch(whose: string) {
  const others = (switched.get() ?? []).filter(one => one.whose !== whose && !isStale(one.time))
  switched.set([...others, { whose, window: windowId, time: Date.now() }], 60)
}
const isSwitchedElsewhere = (whose: string) =>
  !!switched.get()?.some(one => one.whose === whose && one.window !== windowId)

/**
 * Switches something on or off for a member, such as a like. It shows at once, and is taken back when the back end
 * refuses or can't be reached; then the member learns why. Guests log in first. `name` tells it apart from everything
 * else: until the answer has come, it can't be switched again, and a double tap counts as one.
 */
export async function tryChange(
  name: string,
  { isOn = () => false, show, call, words, look, isOld = () => true, isOnAfter }: Change,
): Promise<OkReply<unknown> | undefined> {
  let agreed: OkReply<unknown> | undefined
  const isSame = watchMember()
  const done = alone(name, async () => {
    if (!(await useStore().checkLogin())) return
    const wanted = !isOn()
    const whose = `${getUserId()} ${name}`
    const mayBeOther = unsure.has(whose) || isSwitchedElsewhere(whose)
    const looks = mayBeOther || isOld()
    show(wanted)

    const seen = looks && look ? await forAsker(() => look(wanted)) : okReply(!wanted)
    // What nobody may open any longer can still be given up. If it may be off already, that would switch it on again.
    const now = !wanted && !mayBeOther && isRefusal(seen) ? okReply(true) : seen
    if (isOk(now) && now.data !== wanted) noteSwitch(whose)
    const reply = !isOk(now) || now.data === wanted ? now : await call(wanted, ({ opened }) => opened)
    if (reply && isLost(reply)) unsure.add(whose)
    else if (isOk(now)) unsure.delete(whose)
    const on = reply && isOk(reply) ? (isOnAfter?.(reply, wanted) ?? wanted) : !wanted
    // A list that was asked for before the tap may have come since, and have changed it back.
    show(on)
    if (!reply) return
    if (!isOk(reply)) {
      toast(wordsOf(reply))
      // It may be gone.
      return void (reply !== now && isRefusal(reply) && look?.(wanted))
    }
    agreed = reply
    if (words) toast(words(reply, on))
  })
  // They have logged out: a guest likes nothing.
  await done.finally(() => isSame() || show(false))
  return agreed
}
