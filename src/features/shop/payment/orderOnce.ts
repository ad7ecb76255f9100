import { cancelPay } from '@/api/payments'
import { isOk } from '@/api/reply'
import { ask, toast } from '@/kit/dialogs'
import { type KeptOrder, keptOrders, type Payable } from '@/store/keptOrders'
import { withSpinner } from '@/ui/withSpinner'
import { settle } from './payOrder'
import type { PaymentState } from './readOrder'
import { tellPaid } from './untilPaid'

/** By then the back end has given up an order that wasn't paid. */
const lifetime = 30 * 60_000
const isFresh = ({ made }: KeptOrder) => Date.now() - made < lifetime

/** Nobody could tell whether an order is paid. */
export const tellNoResult = () =>
  ask({
    title: '没有收到支付结果',
    content: '暂时无法确认是否已经扣款。再次支付时会先查询这笔订单，不会重复扣款。',
    confirmText: '知道了',
    showCancel: false,
  })

/** Tells later whether something is still the same; what it was doesn't stay on the phone. */
const markOf = (terms: unknown = 0) =>
  [...JSON.stringify(terms)].reduce((mark, letter) => (mark * 31 + letter.charCodeAt(0)) % 0xffffffff, 0)

interface Options<Order> {
  /** What the member has seen and chosen: another price, coupon or address wants another order. */
  terms?: unknown
  /** Shows them what they have bought already. */
  paid?: (order: Order) => unknown
}

/**
 * Lets the back end make an order for `buys`, such as "forum 17", or gives the one that was made for it and isn't paid
 * yet: whatever is tapped, and wherever, there is one order to pay. When a payment for it has gone out, the back end is
 * asked first how that ended. Nothing comes when there is nothing to pay; the member has been told why.
 */
export async function orderOnce<Order extends Payable>(
  buys: string,
  make: () => Promise<Order | undefined>,
  { terms: wanted, paid }: Options<Order> = {},
): Promise<Order | undefined> {
  const terms = markOf(wanted)
  const earlier = keptOrders.thatBuys<Order>(buys)
  if (earlier) {
    const state = await stateNow(earlier)
    if (state === 'paid') {
      tellPaid()
      toast('已支付成功，无需重复支付')
      return void paid?.(earlier.order)
    }
    if (state === 'due' && earlier.terms === terms) return earlier.order
    if (!(await mayOrderAnew(earlier, state))) return
  }
  const order = await make()
  if (!order) return
  const named = { ...order, buys }
  keptOrders.keep(named, { terms })
  return named
}

/** Of an order for which no payment has gone out nobody needs to be asked. */
async function stateNow(kept: KeptOrder<Payable>): Promise<PaymentState | undefined> {
  const { outcome } = kept.payment ? await withSpinner(settle(kept.order)) : { outcome: 'refused' }
  if (outcome === 'done') return 'paid'
  if (outcome === 'unknown') return
  return isFresh(kept) && keptOrders.of(kept.order.orderId) ? 'due' : 'over'
}

/** Gives up an order that isn't paid. False when money for it may still arrive; the member has been told. */
async function mayOrderAnew({ order, payment }: KeptOrder<Payable>, state?: PaymentState) {
  const isOver = state === 'over' || (state === 'due' && (!payment || (await giveUp(order))))
  if (isOver) keptOrders.forget(order.orderId)
  else await tellNoResult()
  return isOver
}

/** The member doesn't want it any more. False when the back end may still take money for it. */
export async function giveUp({ orderId }: Payable) {
  const kept = keptOrders.of(orderId)
  // Whoever has paid in another app would get nothing for it.
  if (kept?.payment === 'told') return false
  if (!kept?.payment) keptOrders.forget(orderId)
  const isOver = isOk(await cancelPay({ orderId }))
  if (isOver) keptOrders.forget(orderId)
  return isOver
}

/**
 * For what is ordered anew each time: gives up an unpaid order for the same thing. False when nobody can tell whether it
 * is paid.
 */
export async function giveUpEarlier(buys: string): Promise<boolean> {
  const earlier = keptOrders.thatBuys<Payable>(buys)
  if (!earlier) return true
  const state = await stateNow(earlier)
  return state === 'paid' || mayOrderAnew(earlier, state)
}
