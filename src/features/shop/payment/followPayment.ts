import { isLost, isOk } from '@/api/reply'
import { deliverCourses } from '@/api/school'
import { ask } from '@/kit/dialogs'
import { pageStack, topPage } from '@/kit/navigation'
import {
  isUnsettled,
  type KeptOrder,
  keptOrders,
  mayArrive,
  type OrderState,
  type Payable,
} from '@/store/keptOrders'
import { watchMember } from '@/api/session'
import { askUntil } from '@/ui/askUntil'
import { isAwaited, isPaidOutside, isWaitOver, wordsFor } from './orderStates'
import { factsOf } from './purchaseFacts'
import { askState } from './readOrder'
import { deliverReceipts } from './receipts'
import { payingNow, tellEnd, tellPaid } from './tellPaid'

/** How a try to pay has ended. */
export interface Payment {
  /**
   * How far the order has come since. Or why it needn't be paid here: "cancelled" in the payment app, or "owned", since
   * the member has it already.
   */
  state: OrderState | 'cancelled' | 'owned'
  /** What to tell the member. */
  info: string
  /** A payment app says that it is done, though the back end hasn't heard of it. */
  isTold?: boolean
  /** The back end takes no payment for this order: another one may be made for the same. */
  isDone?: boolean
}

/** Nothing was paid, and the member may try again, or something else. */
export const isRefused = ({ state }: Payment) => ['due', 'unheard', 'over'].includes(state)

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

export const waiting: Payment = { state: 'waits', info: '' }
const paid: Payment = { state: 'paid', info: '支付成功' }

/** Courses that cost nothing are delivered only by this call. It may be refused when they have been. */
async function deliver(order: Payable) {
  const reply = await deliverCourses({ id: order.orderId })
  const owned = isOk(reply) || isLost(reply) ? undefined : await factsOf('school').owns?.(order)
  return isOk(reply) || (!!owned && isOk(owned) && owned.data === true)
}

/**
 * Notes that a payment goes out. Gives what ends it when nothing was paid: then only what is known of the try before
 * counts, which may still arrive.
 */
export function beginPayment(order: Payable, method: string) {
  const { isTold, method: usedBefore, paidAt }: Partial<KeptOrder> = keptOrders.of(order.orderId) ?? {}
  keptOrders.keep(order, { state: 'waits', isTold: false, isDone: false, method, paidAt: Date.now() })
  return ({ isDone }: Pick<Payment, 'isDone'> = {}) =>
    keptOrders.keep(order, { state: 'due', isTold, method: usedBefore, paidAt, isDone })
}

/** Asks the back end how a payment has ended. */
export async function settle(order: Payable): Promise<Payment> {
  const { orderId } = order
  const kept = keptOrders.of(orderId)
  /** Whether a "no" counts. This is read before the question, since only a later "no" does. */
  const isLate = !!kept && isWaitOver(kept)
  if (kept?.method === 'apple_iap') await deliverReceipts(orderId)
  if (keptOrders.stateOf(orderId) === 'paid') return paid
  const state = await askState(order)
  if (!state) return waiting
  if (state === 'paid') {
    if (kept?.method === 'zero' && !(await deliver(order))) {
      keptOrders.keep(order, { state: 'coming' })
      return { state: 'coming', info: wordsFor(keptOrders.of(orderId)) }
    }
    tellPaid(order)
    return paid
  }
  const now = keptOrders.of(orderId)
  if (state === 'over') {
    keptOrders.keep(order, { state })
    // Two may have asked at once: only one of them tells.
    if (!now?.isTold || !isUnsettled(now)) return { state, info: '订单已关闭' }
    // The member is told here, whichever page they look at: nothing else would say it.
    void ask({
      title: '订单已关闭',
      content: `订单 ${orderId} 在付款到账前已关闭，请联系商家退款。`,
      confirmText: '知道了',
      showCancel: false,
    })
    return { state, info: '' }
  }
  if (kept?.state === 'waits') {
    // Another payment may have been sent since.
    if (!isLate || now?.paidAt !== kept.paidAt) return waiting
    keptOrders.keep(order, isPaidOutside(kept) ? { state: 'unheard' } : { state: 'due', paidAt: undefined })
  }
  return { state: keptOrders.stateOf(orderId), info: '商家尚未收到付款' }
}

const followed = new Set<Payable['orderId']>()

/** Asks until a payment has ended. One that was given up may have arrived meanwhile: it is asked about once. */
async function follow({ order, ...begun }: KeptOrder) {
  const { orderId } = order
  if (followed.has(orderId)) return
  followed.add(orderId)
  async function hasEnded() {
    const kept = keptOrders.of(orderId)
    // Somebody else has asked meanwhile, and told them, or it is being paid anew.
    if (!kept || orderId === payingNow.value || !mayArrive(kept)) return true
    const { state, info } = await settle(order)
    if (isAwaited({ ...kept, state })) return false
    // Whoever has chosen to pay anew needn't hear that this one came to nothing.
    if (state !== 'paid' && isAwaited(begun) && kept.state !== 'due') tellEnd(order, info)
    return true
  }
  await askUntil(hasEnded, watchMember())
  followed.delete(orderId)
}

/** Follows all payments on their way, also those from before a restart or from another window. */
export function followPayments() {
  for (const kept of keptOrders.all())
    if (kept.order.orderId !== payingNow.value && mayArrive(kept)) void follow(kept)
}

/** Runs a payment, if no other one is running. */
export async function payAlone(order: Payable, pay: () => Promise<Payment>): Promise<Payment> {
  if (payingNow.value !== undefined) return { state: 'due', info: '正在处理另一笔支付，请稍候' }
  payingNow.value = order.orderId
  const isSame = watchMember()
  try {
    const payment = await pay()
    // Another member, who has logged in meanwhile, is told nothing.
    return isSame() ? payment : { state: 'due', info: '' }
  } finally {
    payingNow.value = undefined
    followPayments()
  }
}
