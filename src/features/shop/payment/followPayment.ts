import { isLost, isOk } from '@/api/reply'
import { deliverCourses } from '@/api/school'
import { ask } from '@/kit/dialogs'
import { pageStack, topPage } from '@/kit/navigation'
import { keptOrders, type Payable } from '@/store/keptOrders'
import { watchMember } from '@/api/tokens'
import { askUntil } from '@/ui/askUntil'
import { isPending, isPaidOutside, isWaitOver, stateOf, wordsFor } from './orderStates'
import { factsOf } from './purchaseFacts'
import { askState } from './readOrder'
import { deliverReceipts } from './receipts'
import { payingNow, tellEnd, tellPaid } from './tellPaid'

export interface Payment {
  /**
   * "cancelled": a payment app came back without having paid. "unknown": the payment may still arrive. "owned": the
   * member has it already, and nothing was paid.
   */
  outcome: 'done' | 'refused' | 'cancelled' | 'unknown' | 'owned'
  /** What to tell the member. */
  info: string
  /** The payment app takes no money for this order, and never will. */
  isDead?: boolean
}

/** Asks for half a minute until something is paid. `false`: not in time; nothing: the member has left the page. */
export async function untilPaid(hasCome: () => Promise<boolean>): Promise<boolean | undefined> {
  const page = topPage.value
  const isOpen = () => !!page && pageStack.value.includes(page)
  const end = Date.now() + 30_000
  let isPaid = false
  await askUntil(
    async () => (isPaid = await hasCome()),
    () => isOpen() && Date.now() < end,
  )
  return isOpen() ? isPaid : undefined
}

export const unknown: Payment = { outcome: 'unknown', info: '' }
const done: Payment = { outcome: 'done', info: '支付成功' }

/** Courses that cost nothing are delivered only by this call. It may be refused when they have been. */
async function deliver(order: Payable) {
  const reply = await deliverCourses({ id: order.orderId })
  const owned = isOk(reply) || isLost(reply) ? undefined : await factsOf('school').owns?.(order)
  return isOk(reply) || (!!owned && isOk(owned) && owned.data)
}

/** Asks the back end how a payment has ended. */
export async function settle(order: Payable): Promise<Payment> {
  const kept = keptOrders.of(order.orderId)
  /** Whether a "no" counts. This is read before the question, since only a later "no" does. */
  const isLate = !!kept && isWaitOver(kept)
  if (kept?.method === 'apple_iap') await deliverReceipts(order.orderId)
  if (keptOrders.of(order.orderId)?.payment === 'paid') return done
  const state = await askState(order)
  if (!state) return unknown
  if (state === 'paid') {
    if (kept?.method === 'zero' && !(await deliver(order))) {
      keptOrders.keep(order, { payment: 'coming' })
      return { outcome: 'unknown', info: wordsFor(keptOrders.of(order.orderId)) }
    }
    tellPaid(order)
    return done
  }
  if (state === 'over') {
    // Two may have asked at once: only one of them tells.
    const wasTold = keptOrders.of(order.orderId)?.payment === 'told'
    keptOrders.forget(order.orderId)
    if (!wasTold) return { outcome: 'refused', info: '订单已关闭' }
    // The member is told here, whichever page they look at: nothing else would say it.
    void ask({
      title: '订单已关闭',
      content: `订单 ${order.orderId} 在付款到账前已关闭，请联系商家退款。`,
      confirmText: '知道了',
      showCancel: false,
    })
    return { outcome: 'refused', info: '' }
  }
  if (kept && stateOf(kept) === 'waits') {
    // Another payment may have been sent since.
    if (!isLate || keptOrders.of(order.orderId)?.paidAt !== kept.paidAt) return unknown
    keptOrders.keep(order, isPaidOutside(kept) ? { isUnheard: true } : { payment: undefined })
  }
  return { outcome: 'refused', info: '商家尚未收到付款' }
}

const followed = new Set<Payable['orderId']>()

/** Asks until a payment has ended. */
async function follow(order: Payable) {
  const { orderId } = order
  if (followed.has(orderId)) return
  followed.add(orderId)
  async function hasEnded() {
    const kept = keptOrders.of(orderId)
    // Somebody else has asked meanwhile, and told them.
    if (!kept || !isPending(kept)) return true
    const { outcome, info } = await settle(order)
    if (outcome === 'refused') tellEnd(order, info)
    return outcome !== 'unknown'
  }
  await askUntil(hasEnded, watchMember())
  followed.delete(orderId)
}

/** Follows all payments on their way, also those from before a restart or from another window. */
export function followPayments() {
  for (const kept of keptOrders.all())
    if (kept.order.orderId !== payingNow.value && isPending(kept)) void follow(kept.order)
}

/** Runs a payment, if no other one is running. */
export async function payAlone(order: Payable, pay: () => Promise<Payment>): Promise<Payment> {
  if (payingNow.value !== undefined) return { outcome: 'refused', info: '正在处理另一笔支付，请稍候' }
  payingNow.value = order.orderId
  const isSame = watchMember()
  try {
    const payment = await pay()
    // Another member, who has logged in meanwhile, is told nothing.
    return isSame() ? payment : { outcome: 'refused', info: '' }
  } finally {
    payingNow.value = undefined
    followPayments()
  }
}
