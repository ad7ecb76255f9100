import { isLost, isOk, isSameId } from '@/api/reply'
import { watchMember } from '@/api/session'
import { isGuestBuyer } from '@/store/guestBuyer'
import { keptOrders, type OrderState, type Payable } from '@/store/keptOrders'
import { useStore } from '@/store/root'
import { findPaid, paysAgain } from './askIfPaid'
import { followPayments } from './followPayments'
import { factsOf } from './purchaseFacts'
import { payingNow } from './tellPaid'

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
  const owned = await factsOf(order.purchase).owns?.(order)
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
  const by = await findPaid(buys, { order, agrees: paysAgain })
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
