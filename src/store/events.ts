import { onScopeDispose } from 'vue'
import { refusals } from '@/api/call'
import type { Numeric, PostRecord } from '@/api/records'
import type { OrderRecord, PointsOrderRecord } from '@/api/shopRecords'
import type { MoneyShop, ShopName } from '@/api/shops'
import { onTouch } from '@/kit/life'
import { type Page, topPage } from '@/kit/navigation'
import type { Address } from '@/kit/route'
import type { Payable } from './keptOrders'

/** Events that any page may send to any other, with what they carry; nothing is kept for late listeners. */
interface AppEvents {
  /** The member has changed the row of channels. */
  channelsChanged: void
  /** The member is back on a page whose pictures weren't all there yet. */
  picturesWanted: void
  /** The member has tapped the tab that is open. */
  toTop: void
  /** The member follows somebody, or no longer does. */
  followed: { uid: string | number; on: boolean }
  /** The member's application for a certification was taken. */
  applied: void
  /** The member has saved a part of their own card. */
  cardChanged: {
    uid: string | number
    nickname?: string
    signature?: string
    sex?: Numeric
    my_picture?: { id: string | number; path: string }[]
  }
  /** Pages that the member will probably open from here, the likeliest first: they are fetched ahead. */
  leadsTo: Address[]
  /** The member has published a new post: it belongs into the lists that are open. */
  published: void
  /** The back end has confirmed that an order is paid, or that money has left the wallet: whatever shows it asks anew. */
  paid: Partial<Payable>
  /** The back end has refused something that a page offers: that page asks anew for what it shows. */
  refused: Page | undefined
  /** An order has changed; `gone`: it was cancelled or deleted. */
  orderChanged: { shop: ShopName; order: OrderRecord | PointsOrderRecord; gone?: boolean }
  /** The member goes to an activity. */
  enrolled: { id: string | number }
  /** The member has taken a coupon. */
  couponTaken: { shop: MoneyShop; id: string | number }
  /** A ticket was checked at the door. */
  ticketUsed: { code: string }
  /** The member's address book has a new or changed one. */
  addressSaved: void
  /** The cart holds other goods now. */
  cartChanged: void
  /** A post, activity or comment was deleted: the record that `store/records.ts` has given. */
  dropped: object
  /** A sheet lies over the page. */
  sheetOpened: void
  /** A post stands on top somewhere now. */
  pinned: PostRecord
  /** A post stands on top somewhere, or no longer; the back end may tell more about it now. */
  postChanged: void
}

type Listener = (argument: never) => void
const listeners = new Map<string, Set<Listener>>()

/** Calls back at each event of that name. What a component listens to ends with it. Gives a function that stops this. */
export function on<Name extends keyof AppEvents>(name: Name, listener: (argument: AppEvents[Name]) => void) {
  const set = listeners.get(name) ?? new Set()
  listeners.set(name, set.add(listener))
  const stop = () => void set.delete(listener)
  onScopeDispose(stop, true)
  return stop
}

export function emit<Name extends keyof AppEvents>(
  name: Name,
  ...[argument]: AppEvents[Name] extends void ? [] : [AppEvents[Name]]
) {
  for (const listener of [...(listeners.get(name) ?? [])]) listener(argument as never)
}

/** Whether the member has done anything since the last refusal. What a page does by itself may be refused each time. */
let hasActed = true
onTouch(() => (hasActed = true))
refusals.watch = () => {
  const page = topPage.value
  return () => {
    if (hasActed) emit('refused', page)
    hasActed = false
  }
}
