import { isLost, isOk, isSameId, lostReply } from '@/api/reply'
import { watchMember } from '@/api/session'
import { pageStack, topPage } from '@/kit/navigation'
import { isGuestBuyer } from '@/store/guestBuyer'
import {
  isAskedAbout,
  type KeptOrder,
  keptOrders,
  mayBePaid,
  type OrderState,
  type Payable,
} from '@/store/keptOrders'
import { useStore } from '@/store/root'
import { askUntil } from '@/ui/askUntil'
import { findPaid, inTime, paysAgain, settle } from './askIfPaid'
import { isRecent, stillUnpaid } from './orderStates'
import { factsOf } from './purchaseFacts'
import { payingNow, tellEnd } from './tellPaid'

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
  /** The order that has turned out to be paid in place of this one. */
  by?: Payable
}
/** Nothing was paid, and the member may try again, or something else. */
export const isRefused = ({ state }: Payment) => ['due', 'unheard', 'over'].includes(state)

export const paid: Payment = { state: 'paid', info: '支付成功' }
/** Nothing more happens: the member knows why. */
const stopped: Payment = { state: 'due', info: '' }

/**
 * Why an order needn't, or can't, be paid: the member has bought what it is for, or a part of it. Nothing when they
 * haven't.
 */
export async function whyOwned(order: Payable): Promise<Payment | undefined> {
  const asking = factsOf(order.purchase).owns?.(order)
  const owned = asking && ((await inTime(asking)) ?? lostReply)
  if (owned && isLost(owned)) return { state: 'due', info: '网络繁忙' }
  if (!owned || !isOk(owned) || !owned.data) return
  const isWhole = owned.data !== 'partly'
  const info = isWhole ? '您已拥有，无需重复支付' : '订单中有已拥有的课程，请取消订单后单独购买其余课程'
  return { state: 'owned', info }
}

async function whyNot(order: Payable): Promise<Payment | undefined> {
  // With an expired login nobody would hear how the payment has ended.
  if (!isGuestBuyer() && !(await useStore().checkLogin())) return stopped
  const buys = [...(order.buys ?? []), ...(keptOrders.of(order.orderId)?.buys ?? [])]
  const by = await findPaid(buys, order, paysAgain)
  if (by === 'none') return whyOwned(order)
  if (!by) return stopped
  // The member has just read that the other one is paid.
  return isSameId(by.orderId, order.orderId) ? paid : { state: 'paid', info: '', by }
}

/** Runs a payment, unless another one is running, or the member has paid already. Every way to pay goes through it. */
export async function payAlone(order: Payable, pay: () => Promise<Payment>): Promise<Payment> {
  if (payingNow.value !== undefined) return { state: 'due', info: '正在处理另一笔支付，请稍候' }
  payingNow.value = order.orderId
  const isSame = watchMember()
  try {
    const payment = (await whyNot(order)) ?? (await pay())
    // Another member, who has logged in meanwhile, is told nothing.
    return isSame() ? payment : stopped
  } finally {
    payingNow.value = undefined
    followPayments()
  }
}

/** Notes that money may go out from now on. */
export const beginPayment = (order: Payable, method: string) =>
  keptOrders.keep(order, { state: 'waits', isTold: false, isDone: false, method, paidAt: Date.now() })

/** The orders that were asked about since the start; true while they still are. */
const followed = new Map<Payable['orderId'], boolean>()

/** Asks about an order as long as its payment may well arrive; later only once. */
async function follow(begun: KeptOrder) {
  const { order } = begun
  const { orderId } = order
  const isAsked = followed.get(orderId)
  if (isAsked || (isAsked === false && !isRecent(begun))) return
  followed.set(orderId, true)
  const isSame = watchMember()
  async function hasEnded() {
    // The page where it is paid anew tells how that ends.
    if (orderId === payingNow.value) return false
    const kept = keptOrders.of(orderId)
    if (!kept || !mayBePaid(kept)) return true
    const state = await settle(order)
    // Whoever has cancelled, or chosen to pay anew, needn't hear that this one came to nothing.
    if (kept.state === 'waits' && state !== 'waits') tellEnd(order, stillUnpaid(state))
    return !!state && state !== 'coming' && !isRecent(kept)
  }
  await askUntil(hasEnded, isSame)
  if (isSame()) followed.set(orderId, false)
  else followed.delete(orderId)
}

/** Follows all payments that may still arrive, also those from before a restart or from another window. */
export const followPayments = () => keptOrders.all().filter(isAskedAbout).forEach(follow)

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
