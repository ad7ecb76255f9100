import { onBeforeUnmount, shallowReactive } from 'vue'
import { isLost, isOk, lostReply, reasonOf, type Reply } from '@/api/reply'
import { onNetworkBack } from '@/kit/network'
import { onPageShow } from '@/kit/page'
import { keptCopy } from './keptCopy'
import { watchMember } from './member'

/**
 * What a call tells. It stands there as the phone last saw it, until `renew` brings it anew; `lifetime` in seconds says
 * for how long it may. One that got lost is asked for again when the network or the member is back.
 */
export function useKeptAnswer<Data>(
  /** An answer without one is forgotten with its page. */
  name: string | undefined,
  load: () => Promise<Reply<Data>>,
  lifetime?: () => number,
) {
  let asked = 0
  let answered = 0
  let isMissing = false
  const answer = shallowReactive({
    data: name ? keptCopy<Data>(name).get() : undefined,
    /** The last call has brought nothing. */
    failed: false,
    /** Why not, in words. */
    reason: '',

    /** Answers that are still on their way don't know of this change. */
    change(data: Data) {
      answered = ++asked
      keep(data)
    },

    /** False when nothing came. */
    async renew() {
      const isSame = watchMember()
      const turn = ++asked
      isMissing = false
      if (answer.data === undefined) answer.failed = false
      const reply = await load()
      if (turn < answered) return true
      answered = turn
      // What somebody else was told is none for who is there now.
      const told = isSame() ? reply : lostReply
      isMissing = isLost(told)
      answer.failed = !isOk(told)
      answer.reason = isOk(told) ? '' : reasonOf(told)
      if (isOk(told)) keep(told.data)
      return isOk(told)
    },
  })

  function keep(data: Data) {
    answer.data = data
    if (name) keptCopy<Data>(name).set(data, lifetime?.())
  }
  const askAgain = () => isMissing && answer.renew()
  onPageShow(askAgain)
  onBeforeUnmount(onNetworkBack(askAgain))
  return answer
}

export type KeptAnswer<Data> = ReturnType<typeof useKeptAnswer<Data>>
