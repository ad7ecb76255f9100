import { isOk, isLost, isSameId } from '@/api/reply'
import { deliverCourses } from '@/api/school'
import { ask } from '@/kit/dialogs'
import { wait } from '@/kit/life'
import {
  isUnsettled,
  type KeptOrder,
  keptOrders,
  mayBePaid,
  type OrderState,
  type Payable,
  type Thing,
} from '@/store/keptOrders'
import { unlessLeft } from '@/ui/unlessLeft'
import { isPaidOutside, isReserved, isWaitOver, wordsFor } from './orderStates'
import { factsOf } from './purchaseFacts'
import { askState } from './readOrder'
import { deliverReceipts } from './receipts'
import { aboutOrder, tellPaid } from './tellPaid'

/*
 * Begin here. Nobody pays twice for the same, whatever a payment app says. That rests on one fact and one question.
 *
 * The fact: once a payment app has opened with an order's bill, or a payment has left the wallet, money may have gone out
 * (`mayBePaid`). Only the back end's word ends that: apps say "cancelled" of what was paid, too, and it hears of it later.
 *
 * The question: before anybody makes an order, pays one or cancels one, `findPaid` asks the back end about all orders on
 * the phone that may have been paid for the same things.
 *
 * An order's way: `orderOnce` makes it, `payAlone` lets one payment at a time go out, and goes on asking. Whoever hears
 * that something is paid calls `tellPaid`: the member reads it once, and pages that would still sell the same lead on.
 */

/** In ms: so long members wait for an answer. After that what was sent may still have worked. */
const patience = 15_000
export const inTime = <Answer>(answer: Promise<Answer>): Promise<Answer | undefined> =>
  Promise.race([answer, wait(patience).then(() => undefined)])

/** Courses that cost nothing are delivered only by this call. It may be refused when they have been. */
async function deliver(order: Payable) {
  const reply = await deliverCourses({ id: order.orderId })
  const owned = isOk(reply) || isLost(reply) ? undefined : await factsOf('school').owns?.(order)
  return isOk(reply) || (!!owned && isOk(owned) && owned.data === true)
}

/** Asks the back end how far an order has come, and keeps that. Nothing when no answer came. */
export async function settle(order: Payable): Promise<OrderState | undefined> {
  const { orderId } = order
  const kept = keptOrders.of(orderId)
  /** Whether a "no" counts. This is read before the question, since only a later "no" does. */
  const isLate = !!kept && isWaitOver(kept)
  if (kept?.method === 'apple_iap') await deliverReceipts(orderId)
  if (keptOrders.stateOf(orderId) === 'paid') return 'paid'
  const told = await askState(order)
  if (told === 'paid') {
    const isHere = kept?.method !== 'zero' || (await deliver(order))
    if (isHere) tellPaid(order)
    else keptOrders.keep(order, { state: 'coming' })
  } else if (kept?.state === 'waits' && isLate) {
    const now = keptOrders.of(orderId)
    // Another payment may have been sent since.
    if (now?.state === 'waits' && now.paidAt === kept.paidAt)
      keptOrders.keep(order, { state: isPaidOutside(kept) ? 'unheard' : 'due' })
  }
  return told && keptOrders.stateOf(orderId)
}

/** Whether the member goes on, although money may have gone out. `state`: what the back end has just said, if anything. */
type Consent = (kept: KeptOrder, state: OrderState | undefined) => Promise<boolean>

/**
 * The one question: has the member paid for these things already? Gives the order by which they have; "none" when they
 * may go on; nothing when they may not, or have left: then they know why. `own`: the order that they would get, pay or
 * cancel now. `agrees`: missing while nothing is paid or cancelled yet.
 */
export async function findPaid(
  things: Thing[],
  own?: Payable,
  agrees?: Consent,
): Promise<Payable | 'none' | undefined> {
  const isOwn = ({ order }: KeptOrder) => isSameId(order.orderId, own?.orderId)
  const earlier = keptOrders.all().filter(kept => {
    // One that is offered again may have been closed, or paid, on another phone.
    if (isOwn(kept)) return !agrees || mayBePaid(kept) || kept.state === 'paid'
    const isUnseen = kept.state === 'paid' && !kept.isDone && factsOf(kept.order.purchase).isShownOnce
    return (mayBePaid(kept) || isUnseen) && things.some(thing => kept.buys.includes(thing))
  })
  if (!earlier.length) return 'none'

  const isPaid = ({ order }: KeptOrder) => keptOrders.stateOf(order.orderId) === 'paid'
  /** Who has paid for a part of it has read so, and decides about the rest. */
  const bought = () =>
    earlier.find(kept => isPaid(kept) && (isOwn(kept) || things.every(thing => kept.buys.includes(thing))))
      ?.order
  const asking = Promise.all(earlier.map(({ order }) => inTime(settle(order))))
  const isHere = await unlessLeft(asking)
  const states = await asking
  // The sheet where the member has tapped closes at this news, so it counts for those who have left, too.
  if (earlier.some(isPaid) || !isHere) return bought()
  for (const [place, { order }] of earlier.entries()) {
    const kept = keptOrders.of(order.orderId)
    const state = states[place]
    if (!kept) continue
    if (state && (isReserved(kept) || (isOwn(kept) && state === 'waits'))) return void tellNoResult(order)
    // They are just reading that its money has to be refunded.
    if (state === 'over' && kept.isTold) return
    if (agrees && !(await agrees(kept, state))) return bought()
  }
  // Another one may have been paid while they were asked.
  return earlier.some(isPaid) ? bought() : 'none'
}

/** Asks whether to pay although the back end may only not have heard of the payment yet. */
export const paysAgain: Consent = async (kept, state) => {
  if (state === 'due' || state === 'over') return true
  const { order } = kept
  const isSure = await ask({
    title: aboutOrder(order, state ? wordsFor(kept) : '暂时查不到付款结果'),
    content: '再次支付可能会重复扣款。如已扣款，请先联系商家核对。',
    confirmText: '仍要支付',
    until: () => !mayBePaid(keptOrders.of(order.orderId)),
  })
  if (isSure && kept.state === 'unheard') keptOrders.keep(order, { state: 'due' })
  return isSure
}

/** Tells the member that nobody knows yet whether a payment has worked, until somebody does. */
export const tellNoResult = ({ orderId }: Payable) =>
  ask({
    title: wordsFor(keptOrders.of(orderId)),
    content: '商家尚未确认这笔付款，确认后自动生效，请勿重复支付。',
    confirmText: '知道了',
    showCancel: false,
    until: () => !isUnsettled(keptOrders.of(orderId)),
  })
