import { aesDecrypt, aesEncrypt } from '@/api/cipher'
import type { Numeric } from '@/api/records'
import type { Flag, Id } from '@/api/reply'
import { type ShopName, shops } from '@/api/shops'
import { toAddress } from '@/kit/address'
import { push, redirect } from '@/kit/navigation'
import { emit } from './events'
import { keptOrders, type Thing } from './keptOrders'

const ways = { any: 1, withoutBalance: 2, tokens: 3, money: 4, apps: 5 }
/** How an order may be paid; "apps" are those of the phone. */
export type Ways = keyof typeof ways

interface Kind {
  /** Both words are to be agreed on with the back end: pages of the site outside this app use them, too. */
  type: string | 1
  toPage: number | undefined
  /** Unless the order says otherwise. */
  ways: Ways
}
/**
 * What the pay page takes money for. To sell something new, add a row: the compiler then asks for what the pay page has
 * to know of it (`shop/payment/purchaseFacts.ts`).
 */
export const purchases = {
  mall: { type: shops.mall.orders, toPage: undefined, ways: 'money' },
  school: { type: shops.school.orders, toPage: 2, ways: 'money' },
  points: { type: shops.points.orders, toPage: 1, ways: 'money' },
  membership: { type: 'member', toPage: 9, ways: 'money' },
  tokens: { type: 'token', toPage: 9, ways: 'apps' },
  activity: { type: 'event', toPage: 4, ways: 'money' },
  forum: { type: 'forum', toPage: 10, ways: 'money' },
  /** The bounty of a question. */
  question: { type: 'question', toPage: 12, ways: 'tokens' },
  /** Answers that somebody pays to see. */
  paidAnswer: { type: 'question_look', toPage: 13, ways: 'tokens' },
  box: { type: 1, toPage: 20, ways: 'money' },
  luck: { type: 1, toPage: 21, ways: 'money' },
} satisfies Record<string, Kind>
export type Purchase = keyof typeof purchases

function nameIn<Table extends object>(
  table: Table,
  isMeant: (entry: Table[keyof Table], name: string) => boolean,
) {
  for (const name in table) if (isMeant(table[name], name)) return name
}
/** Finds a purchase by its name. Records and links from outside the app have only the other two words, or one of them. */
export function purchaseNamed(words: { purchase?: unknown; type?: unknown; toPage?: unknown }) {
  const { purchase, type, toPage } = words
  const isPage = (kind: Kind) => kind.toPage === Number(toPage)
  const isType = (kind: Kind) => kind.type === type
  return (
    nameIn(purchases, (_, name) => name === purchase) ??
    nameIn(purchases, kind => isType(kind) && isPage(kind)) ??
    nameIn(purchases, isType) ??
    nameIn(purchases, isPage)
  )
}

/** An order that the back end has made and that is still to be paid. */
export interface DueOrder {
  /** Missing: a page outside this app has made it, and doesn't say. */
  purchase?: Purchase
  orderId: Id
  /** What WeChat knows the order by, where that differs. */
  midKey?: Id
  ways?: Ways
  /** The title on the pay page. */
  storeName?: string
  /** The sum that the pay page shows at first. For what a shop sells, the back end soon tells the real one. */
  totalPrice?: Numeric
  /** "orderList": the order can be found again, so nothing is asked when the member leaves. */
  source?: 'createOrder' | 'orderList'
  /** The id of the forum, or of the post whose answers are paid for. */
  fid?: Id
  /** The id of the points goods, the activity or the membership plan. */
  id?: Id
  /** The column's id and kind. */
  productId?: Id
  opentype?: string
  boxId?: Id
  /** Told on the page that comes after the payment. */
  successTip?: string
  /** Points that an activity costs beside the money: spent for a discount, or part of the price. */
  canIntegral?: Numeric
  scoreName?: string
  pointsNum?: Numeric
  pointsName?: string
  /** Both come from the activity's price plan. 1 and 2 together: the fee is in tokens. */
  isCash?: Flag
  cashType?: Numeric
  /** What is bought, so that nobody pays twice for it: `orderOnce` gives it, and so do the shops' records. */
  buys?: Thing[]
  /** The member isn't in the forum yet: once they are, they needn't pay for it. */
  joins?: boolean
  /** The name of what the member has written for the order: this writing is dropped once the order is paid. */
  writing?: string
}

/** An order as the app makes it. What belongs to no shop has no record that could tell the price later. */
export type NewOrder = Omit<DueOrder, 'purchase' | 'totalPrice'> &
  (
    | { purchase: ShopName; totalPrice?: Numeric }
    | { purchase: Exclude<Purchase, ShopName>; totalPrice: Numeric }
  )

/** What the pay page takes. The shops have one order for what is in it; any other comes from `orderOnce`. */
type OrderedOnce = NewOrder & ({ purchase: ShopName } | { buys: Thing[] })

const payPage = '/packageB/pay/pay'
/** Call it on pages that lead to the pay page: it is loaded before the member gets there. */
export const expectPayment = () => emit('leadsTo', [payPage])

/** As the pay page gets it. */
export type HandedOrder = DueOrder & { ways: Ways }

/**
 * Hands an order to the pay page, over the page that sells it or, with `replace`, in its place. Enciphered, since the
 * address of a page stays in the phone's history.
 */
export function openPay(due: OrderedOnce, { replace = false } = {}) {
  keptOrders.keep(due)
  const { ways: allowed, ...order } = due
  const kind = order.purchase && purchases[order.purchase]
  const isType = ways[allowed ?? kind?.ways ?? 'money']
  const record = { midKey: order.orderId, ...order, type: kind?.type, toPage: kind?.toPage, isType }
  const tokenKey = aesEncrypt(JSON.stringify(record))
  return (replace ? redirect : push)(toAddress(payPage, { tokenKey }))
}

/**
 * Reads the order in a `tokenKey`; nothing when the key holds none. Other pages of the site write such keys, too, with
 * numbers as texts at times.
 */
export function handedOrder(tokenKey = ''): HandedOrder | undefined {
  try {
    const record = JSON.parse(aesDecrypt(tokenKey)) as
      (Partial<DueOrder> & { type?: unknown; toPage?: unknown; isType?: unknown }) | null
    if (!record?.orderId) return
    const { type, toPage, isType, ...order } = record
    return {
      ...order,
      orderId: record.orderId,
      purchase: purchaseNamed(record),
      ways: nameIn(ways, number => number === Number(isType)) ?? 'any',
    }
  } catch {
    return
  }
}
