import { isOk } from '@/api/reply'
import { pageStack, topPage } from '@/kit/navigation'
import { emit } from '@/store/events'
import { watchMember } from '@/store/member'
import { useStore } from '@/store/root'
import type { Payable } from './payOrder'
import { askIfPaid, isOfShop, readOrder } from './readOrder'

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

/** For a page that shows what was bought. */
export const untilOrderPaid = (order: Payable) => untilPaid(async () => !!(await askIfPaid(order)))

/** Every page that shows what the member has asks anew. */
export function tellArrival() {
  emit('paymentArrived', undefined)
  const store = useStore()
  // Guests would be sent to the login page.
  if (store.hasLogin) void store.updateUserInfo({ force: true })
}

/** The member has gone on meanwhile: whatever page shows what they have, or the order, hears of it. */
export async function followPayment(order: Payable) {
  const isPaid = await untilPaid(async () => !!(await askIfPaid(order)), undefined, watchMember())
  if (!isPaid) return
  tellArrival()
  const { purchase: shop } = order
  const reply = await readOrder(order)
  if (isOfShop(shop) && reply && isOk(reply)) emit('orderChanged', { shop, order: reply.data })
}
