import { cancelPay } from '@/api/payments'
import { isOk } from '@/api/reply'
import { ask, toast } from '@/kit/dialogs'
import { keptOrders } from '@/store/keptOrders'
import { answered } from '@/ui/answered'
import { type Payable, settle } from './payOrder'
import { tellArrival } from './untilPaid'

/** By then the back end has given up an order that wasn't paid. */
const lifetime = 30 * 60_000

/** Nobody could tell whether an order is paid. */
export const tellNoResult = () =>
  ask({
    title: '没有收到支付结果',
    content: '暂时无法确认是否已经扣款。再次支付时会先查询这笔订单，不会重复扣款。',
    confirmText: '知道了',
    showCancel: false,
  })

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
  { terms: wanted, paid = () => toast('已支付成功，无需重复支付') }: Options<Order> = {},
): Promise<Order | undefined> {
  const terms = JSON.stringify(wanted ?? '')
  const earlier = keptOrders.thatBuys<Order>(buys)
  if (earlier) {
    const { order, isUnderWay, made } = earlier
    if (isUnderWay) {
      const { outcome } = await answered(settle(order))
      if (outcome === 'done') {
        tellArrival()
        return void paid(order)
      }
      if (outcome === 'unknown') return void (await tellNoResult())
    }
    const isOpen = keptOrders.of(order.orderId) && Date.now() - made < lifetime
    if (isOpen && earlier.terms === terms) return order
    if (isOpen && isUnderWay && !(await giveUp(order))) return void (await tellNoResult())
    keptOrders.forget(order.orderId)
  }
  const order = await make()
  if (!order) return
  const named = { ...order, buys }
  keptOrders.keep(named, { terms })
  return named
}

/** The member doesn't want it any more. False when the back end may still take money for it. */
export async function giveUp({ orderId }: Payable) {
  if (!keptOrders.of(orderId)?.isUnderWay) keptOrders.forget(orderId)
  const isOver = isOk(await cancelPay({ orderId }))
  if (isOver) keptOrders.forget(orderId)
  return isOver
}

/**
 * For what is ordered anew each time: gives up an unpaid order for the same thing for which a payment has gone out.
 * False when nobody can tell whether it is paid.
 */
export async function giveUpEarlier(buys: string): Promise<boolean> {
  const earlier = keptOrders.thatBuys(buys)
  if (!earlier?.isUnderWay) return true
  const { outcome } = await answered(settle(earlier.order))
  if (outcome === 'done') return true
  if (outcome === 'refused' && (await giveUp(earlier.order))) return true
  await tellNoResult()
  return false
}
