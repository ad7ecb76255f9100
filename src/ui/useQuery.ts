import { onBeforeUnmount, shallowReactive, watch } from 'vue'
import { isStale, nextTime } from '@/api/asked'
import {
  type Id,
  isLost,
  isOk,
  isRefusal,
  isSameId,
  lostReply,
  needsLogin,
  type NoReply,
  okReply,
  reasonOf,
  type Reply,
} from '@/api/reply'
import { forAsker, getUserId, ignoreGone, watchMember } from '@/api/session'
import { toast } from '@/kit/dialogs'
import { afterPaint, onNetworkBack } from '@/kit/life'
import { type Page, topPage } from '@/kit/navigation'
import { onPageShow, onReturn, usePage } from '@/kit/page'
import { on } from '@/store/events'
import { copyIn, type Kept } from '@/store/keptUntilLogout'
import { launched } from '@/store/launched'
import { askUntil } from './askUntil'

/**
 * What a page has asked for. Its type makes every page say what shows while there is no data: what is unknown is
 * neither none nor 0.
 */
export type Asked<Data> = 'coming' | 'failed' | { data: Data }

/** The data, or `instead` of it while it isn't known: only to show it. A step that costs money asks for `needed`. */
export function ifKnown<Data>(asked: Asked<Data>, instead: NoInfer<Data>): Data
export function ifKnown<Data>(asked: Asked<Data>): Data | undefined
export function ifKnown<Data>(asked: Asked<Data>, instead?: Data) {
  return asked === 'coming' || asked === 'failed' ? instead : asked.data
}

interface Options<Data> {
  /** The phone keeps what came: it stands there at once the next time. */
  kept?: Kept<Data>
  /** Shown at first when nothing is kept. */
  known?: Data
  /** For how many seconds the phone keeps it. */
  lifetime?: () => number
  /** Asks only while this is true: guests, for one, may be sent to the login page. */
  when?: () => unknown
  /**
   * For data that changes meanwhile: asks anew whenever the member comes back or has paid for something, or only after
   * a payment.
   */
  renews?: boolean | 'when paid'
  /**
   * For records that all pages share: gives the shared one for what has come from the back end, or from an earlier
   * visit. A refusal takes such a record away, however long it has been shown, unless it `stays`.
   */
  share?: (data: Data) => Data
  stays?: boolean
}

const renewals = shallowReactive(new Set<{ page: Page; orderId?: Id; reload: () => Promise<unknown> }>())
const renewalsOf = (page: Page, order: Id) =>
  [...renewals].filter(({ page: one, orderId }) => one === page && isSameId(orderId, order))
/** Whether a page still shows what was before an order was paid: it is only asking how things are now. */
export const isBehind = (page: Page, order: Id) => renewalsOf(page, order).length > 0
/** Such a page asks by itself, with ever longer pauses; this asks at once. */
export const renewBehind = (page: Page, order: Id) =>
  Promise.all(renewalsOf(page, order).map(({ reload }) => reload()))

/**
 * Asks the back end by itself, once the app has launched. When the answer gets lost, it asks again as soon as the
 * network or the member is back.
 */
export function useQuery<Data>(
  load: () => Promise<Reply<Data>>,
  { kept, known, lifetime, when = () => true, renews, share, stays }: Options<Data> = {},
) {
  const page = usePage()
  let asked = 0
  let answeredTurn = 0
  let gotLost = false
  let isClosed = false
  onBeforeUnmount(() => (isClosed = true))
  let last: Reply<Data> = lostReply
  /** When the data was asked for. Nothing while only the phone's copy is known. */
  let toldAt = 0
  const seen = (kept ? copyIn(kept).get() : undefined) ?? known
  const copy = share && seen !== undefined ? share(seen) : seen
  const answer = shallowReactive({
    /** Data stays when a later call brings nothing. If only the phone has known it, a refusal takes it away. */
    now: (copy === undefined ? 'coming' : { data: copy }) as Asked<Data>,
    /** Why the last call has brought nothing, in words. */
    reason: '',
    /** The back end's no, unless a later call has brought data. */
    refusal: undefined as NoReply | undefined,
    /** The call that is on its way; it gives false when nothing came. */
    asking: undefined as Promise<boolean> | undefined,

    /** Puts new data in place. Answers that are still on their way don't know of it, and are passed over. */
    change(data: Data) {
      answeredTurn = ++asked
      keep(data)
    },

    /** Asks anew; gives false when nothing came. */
    renew() {
      const mine = (answer.asking = ask().finally(
        () => answer.asking === mine && (answer.asking = undefined),
      ))
      return mine
    },

    /** A member who sees older data hears it when the call on its way brings nothing, unless they have left the page. */
    async tellFailure() {
      const hasFailed = (await answer.asking) === false
      if (hasFailed && typeof answer.now === 'object' && page === topPage.value) toast(answer.reason)
    },

    /** Asks anew, and tells of a failure. */
    async reload() {
      void answer.renew()
      await answer.tellFailure()
    },

    /**
     * For a step that can't be taken without the data as it is now: waits for the answer, and asks again if it got lost
     * or is older than a minute. What the phone has kept isn't enough.
     */
    async needed(): Promise<Reply<Data>> {
      const isKnown = !answer.asking && !isStale(toldAt)
      const came = isKnown || (await forAsker(() => answer.asking ?? answer.renew()))
      return came && typeof answer.now === 'object' ? okReply(answer.now.data) : last
    },
  })

  async function ask() {
    // What is known shows first; even asking takes time.
    if (!asked && copy !== undefined) await new Promise<void>(afterPaint)
    // Waits in any case: `load` may use what the page declares after its query.
    await launched
    if (!when()) return true
    const turn = ++asked
    gotLost = false
    if (answer.now === 'failed') answer.now = 'coming'
    const isSame = watchMember()
    const time = nextTime()
    const reply = (await load().catch(ignoreGone)) ?? lostReply
    if (turn < answeredTurn) return true
    // Whoever is logged in by now gets an answer of their own.
    if (isLost(reply) && !isSame() && !isClosed) return ask()
    answeredTurn = turn
    gotLost = isLost(reply)
    if (!gotLost) answer.refusal = isOk(reply) ? undefined : reply
    answer.reason = isOk(reply) ? '' : reasonOf(reply)
    last = reply
    if (isOk(reply)) {
      toldAt = time
      keep(reply.data)
      return true
    }
    // Whoever is refused a shared record may not see it any more. Other data that has come once stays.
    const takesAway = share && !stays ? !gotLost : !toldAt && isRefusal(reply)
    if (answer.now === 'coming' || takesAway) {
      answer.now = 'failed'
      if (kept && !gotLost) copyIn(kept).drop()
    }
    return false
  }

  function keep(fresh: Data) {
    const data = share ? share(fresh) : fresh
    answer.now = { data }
    if (kept) copyIn(kept).set(data, lifetime?.())
  }

  watch(
    () => !!when(),
    may => void (may && answer.renew()),
    { immediate: true },
  )
  const askAgain = () => void (gotLost && answer.renew())
  // Never under another page: the answer may want a login.
  onBeforeUnmount(onNetworkBack(() => page === topPage.value && askAgain()))
  // A guest who was refused isn't asked for again: each call would send them to the login page.
  const isRefusedGuest = () => needsLogin(answer.refusal ?? {}) && !getUserId()
  /** What the member has paid for must show, so a lost answer is asked for again. */
  async function renewPaid({ orderId }: { orderId?: Id }) {
    if (isRefusedGuest()) return
    // No page that opens meanwhile may begin with it.
    if (kept) copyIn(kept).drop()
    const renewal = {
      page,
      orderId,
      async reload() {
        const asking = answer.renew()
        await answer.tellFailure()
        if ((await asking) || !gotLost) renewals.delete(renewal)
      },
    }
    renewals.add(renewal)
    await askUntil(
      async () => !renewals.has(renewal) || (await answer.renew()) || !gotLost,
      () => !isClosed,
    )
    renewals.delete(renewal)
  }
  if (renews) on('paid', renewPaid)
  const renew = () => void (isRefusedGuest() || answer.renew())
  if (renews === true) onReturn(renew)
  else onPageShow(askAgain)
  on('refused', refusing => {
    if (refusing !== page) return
    // What was there may be gone altogether.
    toldAt = 0
    renew()
  })
  return answer
}

export type QueryResult<Data> = ReturnType<typeof useQuery<Data>>
