import type { Open } from '@/api/call'
import { getUserId } from '@/api/session'
import { ask } from '@/kit/dialogs'
import { stayed } from '@/kit/navigation'
import { type KeptOrder, keptOrders, type Payable, type Thing } from '@/store/keptOrders'
import type { NewOrder } from '@/store/openPay'
import { findPaid } from './askIfPaid'
import { isRecent, isReserved } from './orderStates'

/** In ms: how long the back end keeps an unpaid order. */
const lifetime = 30 * 60_000
const isFresh = ({ made }: KeptOrder) => Date.now() - made < lifetime

/** Makes a number of something, to see later whether it has changed. */
const markOf = (what: unknown = 0) =>
  [...JSON.stringify(what)].reduce((mark, letter) => (mark * 31 + letter.charCodeAt(0)) % 0xffffffff, 0)

/** Makes an order, with the call that `open` opens. Gives nothing when that failed: the member knows why. */
export type OrderMaker<Order = NewOrder> = (open: Open<'orderOnce'>) => Promise<Order | undefined>

interface Options {
  /** What the order depends on, such as price, coupon and address. When it changes, a new order is made. */
  terms?: unknown
  /** Called when the member has bought the thing already, to show it. */
  paid?: (order: Payable) => unknown
}

/** What is being ordered now, by member and name. The page may have been left, and opened again. */
const making = new Map<string, Promise<unknown>>()

/**
 * Gives the order for something: the unpaid one that was made for it before, or else a new one. So there is only one to
 * pay, however often the member taps. Gives nothing when there is nothing to pay, and the member knows why, or when they
 * have left: the order waits for their next tap.
 */
export async function orderOnce<Order extends Payable>(
  buys: Thing[],
  make: OrderMaker<Order>,
  { terms: wanted, paid }: Options = {},
): Promise<(Order & { buys: Thing[] }) | undefined> {
  const isHere = stayed()
  const name = buys.join()
  const asker = `${getUserId()} ${name}`
  const terms = markOf(wanted)
  const known = () =>
    keptOrders
      .buying(buys)
      .find(
        (kept): kept is KeptOrder<Order> =>
          isOffered(kept) && kept.terms === terms && kept.buys.join() === name,
      )
  const found = await findPaid(buys, known()?.order)
  if (found !== 'none') return void (found && paid?.(found))
  // Several may have waited: the first of them makes the next order, if there is still none.
  while (making.has(asker)) await making.get(asker)
  if (!isHere()) return
  const due = known()
  if (due) return { ...due.order, buys }
  const asked = make(({ opened }) => opened)
  making.set(asker, asked)
  try {
    const order = await asked
    if (!order) return
    const named = { ...order, buys }
    keptOrders.keep(named, { terms })
    return isHere() ? named : undefined
  } finally {
    making.delete(asker)
  }
}
const isOffered = (kept: KeptOrder) =>
  !kept.isDone && isFresh(kept) && (kept.state === 'due' || kept.state === 'unheard' || isReserved(kept))

/** Whether the member may cancel an order. They are warned while a payment for it may well arrive. */
export async function mayCancel(order: Payable) {
  const paid = await findPaid([], order, async (kept, state) => {
    if (state && !isRecent(kept)) return true
    const content = '刚才的付款可能还会到账。取消订单后，到账的款项需要联系商家退款。'
    return ask({ content, cancelText: '暂不取消', confirmText: '仍要取消' })
  })
  return paid === 'none'
}
