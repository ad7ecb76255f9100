import { onBeforeUnmount, shallowReactive } from 'vue'
import { isLost, isOk, lostReply, okReply, reasonOf, type Reply } from '@/api/reply'
import { onNetworkBack } from '@/kit/network'
import { onPageShow } from '@/kit/page'
import { keptCopy } from '@/store/keptCopy'
import { ownReply } from '@/store/member'

/**
 * What a page has asked for. Nobody gets at the data without a word for the other cases: what is unknown is neither
 * none nor 0.
 */
export type Asked<Data> = 'coming' | 'failed' | { data: Data }

/** For what may be missing from sight until it is there. A step that costs money asks for what it has `needed`. */
export function ifKnown<Data>(asked: Asked<Data>, instead: NoInfer<Data>): Data
export function ifKnown<Data>(asked: Asked<Data>): Data | undefined
export function ifKnown<Data>(asked: Asked<Data>, instead?: Data) {
  return asked === 'coming' || asked === 'failed' ? instead : asked.data
}

interface Options<Data> {
  /** Under this name the phone keeps what came: it stands there at once the next time. */
  kept?: string
  /** Stands there when nothing is kept. */
  known?: Data
  /** For how many seconds it may. */
  lifetime?: () => number
}

/**
 * What a call tells, once `renew` has asked. What got lost is asked for again when the network or the member is back.
 */
export function useQuery<Data>(
  load: () => Promise<Reply<Data>>,
  { kept, known, lifetime }: Options<Data> = {},
) {
  let asked = 0
  let answeredTurn = 0
  let isMissing = false
  let asking: Promise<boolean> | undefined
  let told: Reply<Data> | undefined
  const copy = (kept ? keptCopy<Data>(kept).get() : undefined) ?? known
  const answer = shallowReactive({
    /** An answer that is there stays when a later call brings nothing. */
    now: (copy === undefined ? 'coming' : { data: copy }) as Asked<Data>,
    /** Why the last call has brought nothing, in words. */
    reason: '',

    /** Answers that are still on their way don't know of this change. */
    change(data: Data) {
      answeredTurn = ++asked
      keep(data)
    },

    /** False when nothing came. */
    renew() {
      const mine = (asking = ask().finally(() => asking === mine && (asking = undefined)))
      return mine
    },

    /**
     * For a step that can't be taken without it: waits for what is coming, and asks again for what got lost. What the
     * phone has kept doesn't do.
     */
    async needed(): Promise<Reply<Data>> {
      if (!told || !isOk(told)) await (asking ?? answer.renew())
      return told ?? lostReply
    },
  })

  async function ask() {
    const turn = ++asked
    isMissing = false
    if (answer.now === 'failed') answer.now = 'coming'
    // What somebody else was told is none for who is there now.
    const own = await ownReply(load())
    if (turn < answeredTurn) return true
    answeredTurn = turn
    isMissing = isLost(own)
    answer.reason = isOk(own) ? '' : reasonOf(own)
    if (isOk(own)) keep(own.data)
    else if (answer.now === 'coming') answer.now = 'failed'
    if (!told || !isOk(told)) told = own
    return isOk(own)
  }

  function keep(data: Data) {
    answer.now = { data }
    told = okReply(data)
    if (kept) keptCopy<Data>(kept).set(data, lifetime?.())
  }
  const askAgain = () => isMissing && answer.renew()
  onPageShow(askAgain)
  onBeforeUnmount(onNetworkBack(askAgain))
  return answer
}

export type Answer<Data> = ReturnType<typeof useQuery<Data>>
