import { isOk } from '@/api/reply'
import { pageStack, topPage } from '@/kit/navigation'
import { emit } from '@/store/events'
import { keptOrders, type Payable } from '@/store/keptOrders'
import { watchMember } from '@/api/tokens'
import { useStore } from '@/store/root'
import { isOfShop, readOrder, stateOf } from './readOrder'

const pause = 2000

function whileOpen() {
  const page = topPage.value
  return () => !!page && pageStack.value.includes(page)
}

/**
 * The back end hears of a payment from the payment app's own service, and that may take its time: asks until it knows.
 * False when it doesn't in time, nothing when nobody wants to know it any more: the page that asks is gone.
 */
export async function untilPaid(
  ask: () => Promise<boolean>,
  patience = 30_000,
  isWanted = whileOpen(),
): Promise<boolean | undefined> {
  const end = Date.now() + patience
  while (true) {
    const paid = await ask()
    if (!isWanted()) return
    if (paid || Date.now() > end) return paid
    await new Promise(resolve => setTimeout(resolve, pause))
  }
}

/** The back end says that money has moved: every page that shows what the member has asks anew. */
export function tellPaid(order?: Payable) {
  // As it was made, it knows more.
  const kept = order && keptOrders.of(order.orderId)
  if (order) keptOrders.forget(order.orderId)
  emit('paid', kept?.order ?? order ?? {})
  const store = useStore()
  // Guests would be sent to the login page.
  if (store.hasLogin) void store.updateUserInfo({ force: true })
}

const followed = new Map<string, Promise<boolean | undefined>>()

/**
 * What a payment app says isn't what the back end says: waits for that, also when the member has gone on. Whatever page
 * shows what they have, or the order, hears of it. Gives what `untilPaid` gives.
 */
export function followPayment(order: Payable) {
  const id = String(order.orderId)
  const following = followed.get(id) ?? follow(order).finally(() => followed.delete(id))
  followed.set(id, following)
  return following
}

async function follow(order: Payable) {
  const isPaid = await untilPaid(async () => (await stateOf(order)) === 'paid', undefined, watchMember())
  if (!isPaid) return isPaid
  tellPaid(order)
  const { purchase: shop } = order
  const reply = await readOrder(order)
  if (isOfShop(shop) && reply && isOk(reply)) emit('orderChanged', { shop, order: reply.data })
  return true
}
