import { getColumnOrder } from '@/api/school'
import { getOrder } from '@/api/mall'
import { queryGuestOrder, queryOrder } from '@/api/payments'
import { type Id, isLost, isOk, isOn, needsLogin, partOf, type Reply } from '@/api/reply'
import { getPointsOrder } from '@/api/pointsMall'
import type { OrderRecord, PointsOrderRecord, ShopOrders } from '@/api/shopRecords'
import type { ShopName } from '@/api/shops'
import { watchMember } from '@/api/session'
import { emit, on } from '@/store/events'
import { isGuestBuyer } from '@/store/guestBuyer'
import { keptOrders, mayBePaid, type Payable } from '@/store/keptOrders'
import { askUntil } from '@/ui/askUntil'
import { tellClosed, tellPaid } from './tellPaid'

/** The calls of the shops that keep a record of each order. */
const calls: { [Shop in ShopName]: (asked: { uni: Id }) => Promise<Reply<ShopOrders[Shop]>> } = {
  mall: getOrder,
  school: getColumnOrder,
  points: getPointsOrder,
}
export const shopOrder = <Shop extends ShopName>(shop: Shop, uni: Id) => calls[shop]({ uni })

/** Loads an order. Once it is paid or closed, every page that shows it learns so. */
async function load<Shop extends ShopName>(shop: Shop, id: Id) {
  const reply = await shopOrder(shop, id)
  if (isOk(reply) && stateIn(reply.data) !== 'due') emit('orderChanged', { shop, order: reply.data })
  return reply
}
/** Loads an order anew, for every page that shows it. Gives nothing when it can't be loaded. */
export async function renewOrder<Shop extends ShopName>(shop: Shop, id: Id) {
  const reply = await load(shop, id)
  return isOk(reply) ? reply.data : undefined
}

// Nobody is offered a closed order again. One that may be paid for is closed only once the back end says so.
on('orderChanged', ({ order, gone }) => {
  const { order_id: orderId } = order
  const kept = keptOrders.of(orderId)
  const state = stateIn(order)
  if (state === 'over' || (gone && !mayBePaid(kept))) tellClosed({ orderId })
  // Else whoever has read it here would hear of it again when they buy the same once more. Free courses come later.
  else if (state === 'paid' && mayBePaid(kept) && kept?.method !== 'zero') tellPaid({ orderId })
})

/** Whether a shop keeps a record of it, which tells how far it is. */
export const isOfShop = (purchase: Payable['purchase']): purchase is ShopName =>
  !!purchase && Object.hasOwn(calls, purchase)
// Asks until the shop's record is paid, too: pages sell by it. The news may also come from another window.
on('paid', ({ purchase, orderId }) => {
  if (!orderId || !isOfShop(purchase)) return
  void askUntil(async () => {
    const reply = await load(purchase, orderId)
    return isOk(reply) ? stateIn(reply.data) !== 'due' : !isLost(reply)
  }, watchMember())
})

/** Loads an order from its shop; nothing when it belongs to none. */
export const readOrder = ({
  purchase,
  orderId,
}: Payable): Promise<Reply<OrderRecord | PointsOrderRecord>> | undefined =>
  isOfShop(purchase) ? load(purchase, orderId) : undefined

/** How far an order has come by the back end's own record. */
export const stateIn = ({ paid, _status }: Partial<OrderRecord>) =>
  isOn(paid) ? 'paid' : Number(_status?._type ?? 0) ? 'over' : 'due'

/** Asks whether an order without a shop is paid: the back end says nothing more of it. */
export const askForPayment = ({ orderId }: Payable): Promise<Reply<Pick<OrderRecord, 'paid'>>> =>
  partOf((isGuestBuyer() ? queryGuestOrder : queryOrder)({ order_id: orderId }), ({ trade_state }) => ({
    paid: trade_state === 'SUCCESS' ? 1 : 0,
  }))

/** Asks how far an order has come; nothing when no answer came. After a refusal it counts as due. */
export async function askState(order: Payable): Promise<ReturnType<typeof stateIn> | undefined> {
  const reply = await (readOrder(order) ?? askForPayment(order))
  if (isLost(reply) || (needsLogin(reply) && !isGuestBuyer())) return
  return isOk(reply) ? stateIn(reply.data) : 'due'
}
