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

/**
 * How far an order has come, as far as the phone knows. "waits": a payment was sent, and the back end hasn't heard of
 * it yet. "unheard": it should have heard by now, but hasn't. "coming": paid, but something free isn't delivered yet.
 * "over": closed, it can't be paid any more.
 */
export type OrderState = 'due' | 'waits' | 'unheard' | 'coming' | 'paid' | 'over'

/** Whether members read how far its payment is, in place of the buttons that pay. */
export const isUnsettled = ({ state = '' }: { state?: string } = {}) =>
  ['waits', 'unheard', 'coming'].includes(state)

/** The last try to pay an order. */
export interface Paid {
  state: OrderState
  /** A payment app says that it is done. */
  isTold?: boolean
  /** What it was to be paid by. */
  method?: string
  /** When money may have gone out, by the phone's own clock. Missing: none can have. */
  paidAt?: number
}

export interface KeptOrder<Order extends Payable = Payable> extends Paid {
  /** The order as it was made. */
  order: Order
  /** The things that the order buys. */
  buys: Thing[]
  /** It is offered no more: the back end took no payment for it, or the member has seen what it brought. */
  isDone?: boolean
  made: number
  /** Stands for the price, the address and the like: when these change, it takes another order. */
  terms: number
}

/**
 * Whether money may have gone out for an order. That begins when a payment app opens with its bill, or when a payment is
 * sent from the wallet, and only the back end's word ends it: payment apps say "cancelled" of what was paid, too.
 */
export const mayBePaid = ({ state, paidAt }: Partial<Paid> = {}) =>
  isUnsettled({ state }) || (state === 'due' && !!paidAt)

const day = 86_400_000
const isOfToday = ({ paidAt = 0 }: Paid) => Date.now() - paidAt < day
/** Whether the phone asks by itself whether it is paid. After a day it does so only before the member pays again. */
export const isAskedAbout = (paid: Paid) => mayBePaid(paid) && (paid.state === 'coming' || isOfToday(paid))

/** What the phone's own store has taken money for. It stays after every logout, until the back end has it. */
export interface Receipt {
  orderId: Id
  receipt: string
  /** The member who has bought it; `false` for a guest. */
  uid?: Id | false
}
export const receipts = phoneItem<Receipt[]>('receipts')

const prefix = 'orders.'
const ownRecord = (id: Id) => keptRecord<Earlier>(`${prefix}${id}`)
/** An order stays its buyer's: their login may have ended while they were paying. */
function recordOf(id: Id) {
  const isIt = (key: string) => key.endsWith(`.${prefix}${id}`)
  return keptRecord<Earlier>(
    `${prefix}${id}`,
    keysOf(ownPrefix()).find(isIt) ?? keysOf(writingPrefix).find(isIt),
  )
}
onChangedElsewhere(
  key => key.includes(`.${prefix}`),
  keys => {
    for (const { order, state } of keptOrders.all())
      if (state === 'paid' && keys.some(key => key.endsWith(`.${prefix}${order.orderId}`)))
        emit('paid', order)
  },
)
/** Reading this makes pages draw the orders anew for another member. */
const follow = () => useStore().userInfo.uid

/** As earlier versions of the app have kept it. */
interface Earlier extends Omit<KeptOrder, 'state'> {
  state?: OrderState
  payment?: 'sent' | 'told' | 'coming' | 'paid'
  isUnheard?: boolean
}
function read({ payment, isUnheard, ...kept }: Earlier): KeptOrder {
  const isSent = payment === 'sent' || payment === 'told'
  const state = isSent ? (isUnheard ? 'unheard' : 'waits') : (payment ?? 'due')
  const known: KeptOrder = { state, isTold: payment === 'told', ...kept, buys: kept.buys.map(nameToday) }
  // Nobody is warned for longer than a day, unless a payment app has called it paid.
  return known.state === 'unheard' && !known.isTold && !isOfToday(known) ? { ...known, state: 'due' } : known
}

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

  stateOf: (id: Id): OrderState => keptOrders.of(id)?.state ?? 'due',

  all() {
    follow()
    return keptRecords<Earlier>(prefix).map(read)
  },

  /** Those for any of these things. */
  buying: (things: Thing[]) =>
    keptOrders.all().filter(({ buys }) => things.some(thing => buys.includes(thing))),

  /** An order that was closed is open again, unless the change says something else: its shop offers to pay it. */
  keep(order: Payable, change: Partial<Omit<KeptOrder, 'order' | 'made'>> = {}) {
    const record = recordOf(order.orderId)
    const found = record.get()
    const known = found && read(found)
    const buys = known?.buys.length ? known.buys : (order.buys ?? [])
    const state = known && known.state !== 'over' ? known.state : 'due'
    const kept: KeptOrder = { order, made: Date.now(), terms: 0, ...known, buys, state, ...change }
    record.put(kept, { isOwed: mayBePaid(kept) })
  },

  forget: (id: Id) => recordOf(id).drop(),
}
