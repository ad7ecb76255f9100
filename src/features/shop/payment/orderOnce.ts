import { cancelPay } from '@/api/payments'
import { ask, toast } from '@/kit/dialogs'
import { type KeptOrder, keptOrders, type Payable, type Thing } from '@/store/keptOrders'
import { withSpinner } from '@/ui/withSpinner'
import { settle } from './followPayment'
import { rightsIn, stateOf, wordsFor } from './orderStates'
import { isShownOnce, ownsOf } from './purchases'

/** By then the back end has given up an order that wasn't paid. */
const lifetime = 30 * 60_000
const isFresh = ({ made }: KeptOrder) => Date.now() - made < lifetime

/** A payment is on its way, and nobody can say yet how it ends. */
export const tellNoResult = (title = '正在确认支付结果') =>
  ask({
    title,
    content: '商家尚未确认这笔付款，确认后自动生效，请勿重复支付。',
    confirmText: '知道了',
    showCancel: false,
  })

/**
 * For an order that the back end hasn't heard to be paid, though it may be: asks the member, who decides whether to pay
 * again, and offers the order anew after a yes.
 */
export async function payAgain(kept: KeptOrder) {
  const content = '再次支付可能会重复扣款。如已扣款，请先联系商家核对。'
  const isSure = await ask({ title: wordsFor(kept), content, confirmText: '仍要支付' })
  if (isSure) keptOrders.keep(kept.order, { payment: undefined, isUnheard: undefined })
  return isSure
}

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
 * Whether something may be ordered while a payment for it is on its way. The back end is asked first how that has ended;
 * then the member knows why not, or has decided.
 */
export async function mayOrder<Order extends Payable>(things: Thing[], paid?: Options<Order>['paid']) {
  const isOpen = (kept: KeptOrder): kept is KeptOrder<Order> =>
    things.some(thing => kept.buys.includes(thing)) &&
    stateOf(kept) !== 'due' &&
    (stateOf(kept) !== 'paid' || isShownOnce(kept.order))
  for (const { order } of keptOrders.all().filter(isOpen)) {
    const { outcome } = await withSpinner(settle(order))
    if (outcome === 'done') {
      toast('已支付成功，无需重复支付')
      paid?.(order)
      return false
    }
    const now = keptOrders.of(order.orderId)
    const { buyAgain } = rightsIn(stateOf(now), !!ownsOf(order.purchase))
    if (!now || buyAgain === 'freely') continue
    if (buyAgain === 'never') await tellNoResult(wordsFor(now))
    if (buyAgain === 'never' || !(await (now.isUnheard ? payAgain(now) : buyAnother()))) return false
  }
  return true
}
const buyAnother = () =>
  ask({
    title: '正在确认支付结果',
    content: '同样的订单还有一笔付款正在确认，确定再买一份吗？',
    confirmText: '再买一份',
  })

/**
 * Lets the back end make an order for something, or gives the one that was made for it and isn't paid yet: whatever is
 * tapped, and wherever, there is one order to pay. Nothing comes when there is nothing to pay; the member has been told
 * why.
 */
export async function orderOnce<Order extends Payable>(
  buys: Thing[],
  make: () => Promise<Order | undefined>,
  { terms: wanted, paid }: Options<Order> = {},
): Promise<Order | undefined> {
  if (!(await mayOrder(buys, paid))) return
  const terms = markOf(wanted)
  const due = dueFor<Order>(buys)
  if (due && isFresh(due) && due.terms === terms) return due.order
  if (due) keptOrders.forget(due.order.orderId)
  const order = await make()
  if (!order) return
  const named = { ...order, buys }
  keptOrders.keep(named, { terms })
  return named
}
const dueFor = <Order extends Payable>(things: Thing[]) =>
  keptOrders
    .all()
    .find((kept): kept is KeptOrder<Order> => stateOf(kept) === 'due' && kept.buys.join() === things.join())

/** The member doesn't want it any more. An order that may be paid already stays. */
export async function giveUp({ orderId }: Payable) {
  if (rightsIn(stateOf(keptOrders.of(orderId)), false).cancel !== 'freely') return
  keptOrders.forget(orderId)
  await cancelPay({ orderId })
}

/** For what is ordered anew each time: gives up an unpaid order for it. False when that may be paid already. */
export async function giveUpEarlier(thing: Thing) {
  let isPaid = false
  const isFree = await mayOrder([thing], () => (isPaid = true))
  const due = isFree && dueFor([thing])
  if (due) keptOrders.forget(due.order.orderId)
  return isFree || isPaid
}
