import { watchMember } from '@/api/session'
import { pageStack, topPage } from '@/kit/navigation'
import { isAskedAbout, type KeptOrder, keptOrders, mayBePaid, type Payable } from '@/store/keptOrders'
import { askUntil } from '@/ui/askUntil'
import { settle } from './askIfPaid'
import { isRecent, stillUnpaid } from './orderStates'
import { payingNow, tellEnd } from './tellPaid'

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
