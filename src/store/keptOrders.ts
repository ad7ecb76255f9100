import type { Id } from '@/api/reply'
import { writingPrefix } from '@/api/wipes'
import { onChangedElsewhere, phoneItem } from '@/kit/storage'
import { emit } from './events'
import { keptRecord, keptRecords, keysOf, ownPrefix } from './keptRecord'
import type { DueOrder, Purchase } from './openPay'
import { useStore } from './root'

/** What a post costs, and a tip for it, are paid where they are made: the pay page doesn't know them. */
type Sold = Purchase | 'post' | 'tip'
/** Something that is sold, by its name: nobody pays for the same thing twice without knowing. */
export type Thing = `${Sold} ${Id}` | 'luck' | 'membership' | 'tokens'

/** How earlier versions of the app began these names: members' phones still hold them. */
const earlierWords: [string, Purchase][] = [
  ['answers of ', 'paidAnswer'],
  ['bounty ', 'question'],
  ['course ', 'school'],
  ['goods ', 'mall'],
  ['points goods ', 'points'],
]
function nameToday(thing: Thing): Thing {
  const [word = '', purchase] = earlierWords.find(([word]) => thing.startsWith(word)) ?? []
  return purchase ? `${purchase} ${thing.slice(word.length)}` : thing
}

/** What it takes to pay an order, and to tell afterwards what was bought. */
export type Payable = Pick<
  DueOrder,
  'orderId' | 'midKey' | 'storeName' | 'buys' | 'id' | 'fid' | 'joins' | 'writing'
> & {
  purchase?: Sold
  /** The kind of points that it costs. */
  flag?: string
}

/** How far the payment of an order has come. */
export interface Paid {
  /**
   * "sent": the payment has gone out, and nobody has said how it ended. "told": a payment app says that it is done.
   * "paid": the back end says so. "coming": the back end says so, too, but something free isn't delivered yet.
   */
  payment?: 'sent' | 'told' | 'coming' | 'paid'
  /** What it is paid by. */
  method?: string
  /** When it went out, by the phone's own clock. */
  paidAt?: number
  /** The back end has known of no payment for longer than one can take. */
  isUnheard?: boolean
}

/** Money may have gone out for it, and the back end hasn't said yet that all is done. */
export const isUnsettled = ({ payment }: Paid = {}) => !!payment && payment !== 'paid'

export interface KeptOrder<Order extends Payable = Payable> extends Paid {
  /** The order as it was made. */
  order: Order
  /** The things that the order buys. Empty once another order may be made for them. */
  buys: Thing[]
  made: number
  /** Stands for the price, the address and the like: when these change, it takes another order. */
  terms: number
}

/** What the phone's own store has taken money for. It stays after every logout, until the back end has it. */
export interface Receipt {
  orderId: Id
  receipt: string
  /** The member who has bought it; `false` for a guest. */
  uid?: Id | false
}
export const receipts = phoneItem<Receipt[]>('receipts')

const prefix = 'orders.'
const ownRecord = (id: Id) => keptRecord<KeptOrder>(`${prefix}${id}`)
/** An order stays its buyer's: their login may have ended while they were paying. */
function recordOf(id: Id) {
  const isIt = (key: string) => key.endsWith(`.${prefix}${id}`)
  return keptRecord<KeptOrder>(
    `${prefix}${id}`,
    keysOf(ownPrefix()).find(isIt) ?? keysOf(writingPrefix).find(isIt),
  )
}
onChangedElsewhere(
  key => key.includes(`.${prefix}`),
  keys => {
    for (const { order, payment } of keptOrders.all())
      if (payment === 'paid' && keys.some(key => key.endsWith(`.${prefix}${order.orderId}`)))
        emit('paid', order)
  },
)
/** Reading this makes pages draw the orders anew for another member. */
const follow = () => useStore().userInfo.uid
const read = (kept: KeptOrder): KeptOrder => ({ ...kept, buys: kept.buys.map(nameToday) })

/**
 * The orders that this app has made for the member, or has found among theirs, until the back end takes no money for
 * them any more; paid ones stay for a while. Pages may read them as they read refs.
 */
export const keptOrders = {
  of(id: Id) {
    follow()
    const kept = ownRecord(id).get()
    return kept && read(kept)
  },

  all() {
    follow()
    return keptRecords<KeptOrder>(prefix).map(read)
  },

  keep(order: Payable, change: Partial<Omit<KeptOrder, 'order' | 'made'>> = {}) {
    const record = recordOf(order.orderId)
    const found = record.get()
    const known = found && read(found)
    const buys = known?.buys.length ? known.buys : (order.buys ?? [])
    const kept: KeptOrder = { order, made: Date.now(), terms: 0, ...known, buys, ...change }
    record.put(kept, { isOwed: isUnsettled(kept) })
  },

  forget: (id: Id) => recordOf(id).drop(),
}
