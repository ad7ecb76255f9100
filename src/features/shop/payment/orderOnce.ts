import type { Open } from '@/api/call'
import { cancelPay } from '@/api/payments'
import { type Id, isSameId } from '@/api/reply'
import { ask, toast } from '@/kit/dialogs'
import { stayed } from '@/kit/navigation'
import { isUnsettled, type KeptOrder, keptOrders, type Payable, type Thing } from '@/store/keptOrders'
import type { NewOrder } from '@/store/openPay'
import { unlessLeft } from '@/ui/unlessLeft'
import { settle } from './followPayment'
import { mayBuyAgain, wordsFor } from './orderStates'
import { factsOf } from './purchaseFacts'
import { aboutOrder } from './tellPaid'

/** In ms: how long the back end keeps an unpaid order. */
const lifetime = 30 * 60_000
const isFresh = ({ made }: KeptOrder) => Date.now() - made < lifetime

/** Tells the member that nobody knows yet whether a payment has worked, until somebody does. */
export const tellNoResult = ({ orderId }: Payable) =>
  ask({
    title: wordsFor(keptOrders.of(orderId)),
    content: '商家尚未确认这笔付款，确认后自动生效，请勿重复支付。',
    confirmText: '知道了',
    showCancel: false,
    until: hasEnded(orderId),
  })
const hasEnded = (id: Id) => () => !isUnsettled(keptOrders.of(id))

/**
 * Asks whether to pay again for an order that may be paid, although the back end has heard of no payment. After a yes
 * the order can be paid once more.
 */
export async function payAgain(kept: KeptOrder) {
  const content = '再次支付可能会重复扣款。如已扣款，请先联系商家核对。'
  const until = hasEnded(kept.order.orderId)
  const title = aboutOrder(kept.order, wordsFor(kept))
  const isSure = await ask({ title, content, confirmText: '仍要支付', until })
  if (isSure) keptOrders.keep(kept.order, { state: 'due' })
  return isSure
}

/** Makes a number of something, to see later whether it has changed. */
const markOf = (what: unknown = 0) =>
  [...JSON.stringify(what)].reduce((mark, letter) => (mark * 31 + letter.charCodeAt(0)) % 0xffffffff, 0)

/** Makes an order, with the call that `open` opens. Gives nothing when that failed: the member knows why. */
export type OrderMaker<Order = NewOrder> = (open: Open<'orderOnce'>) => Promise<Order | undefined>

interface Options<Order> {
  /** What the order depends on, such as price, coupon and address. When it changes, a new order is made. */
  terms?: unknown
  /** Called when the member has bought the thing already, to show it. */
  paid?: (order: Order) => unknown
}

/**
 * Whether the member may order something, or pay for it by an order that is there already (`by`). If another payment for
 * it is on its way, it asks the back end how that has ended, and then the member, if they may want it twice. After a
 * `false` the member knows why.
 */
export async function isFreeToOrder<Order extends Payable>(
  things: Thing[],
  { paid, by }: Pick<Options<Order>, 'paid'> & { by?: Id } = {},
) {
  const isInTheWay = (kept: KeptOrder): kept is KeptOrder<Order> =>
    !isSameId(kept.order.orderId, by) &&
    (isUnsettled(kept) || (kept.state === 'paid' && !!factsOf(kept.order.purchase).isShownOnce))
  for (const { order } of keptOrders.buying(things).filter(isInTheWay)) {
    const settled = await unlessLeft(settle(order))
    if (!settled) return false
    if (settled.state === 'paid') {
      toast('已支付成功，无需重复支付')
      paid?.(order)
      return false
    }
    const now = keptOrders.of(order.orderId)
    const buyAgain = now && mayBuyAgain(now.state, !!factsOf(order.purchase).owns)
    if (!now || buyAgain === 'freely') continue
    if (buyAgain === 'never') {
      void tellNoResult(order)
      return false
    }
    if (!(await (now.state === 'unheard' ? payAgain(now) : buyAnother(now)))) return false
  }
  return true
}
/** Whether an order may be paid that was made earlier: what it buys may have been paid for by a later one. */
export const isFreeToPay = ({ orderId, buys = [] }: Payable) =>
  isFreeToOrder([...buys, ...(keptOrders.of(orderId)?.buys ?? [])], { by: orderId })

function buyAnother(kept: KeptOrder) {
  const { order } = kept
  const another = order.purchase === 'tip' ? '再打赏一次' : '再买一份'
  return ask({
    title: aboutOrder(order, wordsFor(kept)),
    content: `同样的订单还有一笔付款正在确认，确定${another}吗？`,
    confirmText: another,
    until: hasEnded(order.orderId),
  })
}

/** What is being ordered now, by its name. The page may have been left, and opened again. */
const making = new Map<string, Promise<unknown>>()

/**
 * Gives the order for something: the unpaid one that was made for it before, or else a new one. So there is only one to
 * pay, however often the member taps. Gives nothing when there is nothing to pay, and the member knows why, or when they
 * have left: the order waits for their next tap.
 */
export async function orderOnce<Order extends Payable>(
  buys: Thing[],
  make: OrderMaker<Order>,
  { terms: wanted, paid }: Options<Order> = {},
): Promise<(Order & { buys: Thing[] }) | undefined> {
  const isHere = stayed()
  if (!(await isFreeToOrder(buys, { paid }))) return
  // The one that is there may have been closed, or paid, on another phone.
  const known = dueFor<Order>(buys)
  const settled = known && (await unlessLeft(settle(known.order)))
  if (settled === false) return
  if (settled?.state === 'paid') return void paid?.(known.order)
  const name = buys.join()
  // Several may have waited: the first of them makes the next order, if there is still none.
  while (making.has(name)) await making.get(name)
  if (!isHere()) return
  const terms = markOf(wanted)
  const due = dueFor<Order>(buys)
  if (due && isFresh(due) && due.terms === terms) return { ...due.order, buys }
  if (due) replace(due)
  const asked = make(({ opened }) => opened)
  making.set(name, asked)
  try {
    const order = await asked
    if (!order) return
    const named = { ...order, buys }
    keptOrders.keep(named, { terms })
    return isHere() ? named : undefined
  } finally {
    making.delete(name)
  }
}
/** Another order takes its place. The member still hears of a payment that arrives for this one. */
function replace({ order, paidAt }: KeptOrder) {
  if (paidAt) keptOrders.keep(order, { isDone: true })
  else keptOrders.forget(order.orderId)
}
const dueFor = <Order extends Payable>(things: Thing[]) =>
  keptOrders
    .buying(things)
    .find((kept): kept is KeptOrder<Order> => kept.state === 'due' && kept.buys.join() === things.join())

/** Cancels an order that the member no longer wants, unless it may be paid already. */
export async function giveUp({ orderId }: Payable) {
  const kept = keptOrders.of(orderId)
  if (kept && (kept.state !== 'due' || kept.paidAt)) return
  keptOrders.forget(orderId)
  await cancelPay({ orderId })
}

/** Lays an unpaid order aside before a new one is made for the same thing. Nothing: it may be paid, or soon will be. */
export async function giveUpEarlier(thing: Thing): Promise<'free' | 'paid' | undefined> {
  let isPaid = false
  if (!(await isFreeToOrder([thing], { paid: () => (isPaid = true) }))) return isPaid ? 'paid' : undefined
  const due = dueFor([thing])
  // A payment for which nobody waits any more may have arrived all the same.
  if (due && (await settle(due.order)).state === 'paid') return 'paid'
  if (due) replace(due)
  return 'free'
}
