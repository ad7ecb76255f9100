import { randomUUID } from 'node:crypto'
import type { OrderRecord, ShippingAddress } from '@/api/shopRecords'
import type { Purchase } from '@/store/openPay'
import { belongingsOf, type CartItem } from '../members/belongings'
import { type Call, loggedIn } from '../call'
import { decipher } from '../cipher'
import { courseById, giveCourse } from './courses'
import { choiceOf, goodsById, pointsGoodsById } from './goods'
import type { Line } from './lines'
import { addEntry, canPay, paymentPasswords } from './money'
import { tell } from '../members/notices'
import { siteAddress } from '../pictures'
import type { Member } from '../seed'
import { seedOrders } from '../seed/orders'
import { perSite, type Site } from '../site'
import { isOutside, type Method, type Sums, times, yuan } from '../sums'
import { soon } from '../time'

/** The kinds of orders as the app names them, with the number of their kind of bill in the wallet. */
const orderKinds = {
  mall: 3,
  school: 3,
  points: 3,
  membership: 7,
  tokens: 9,
  activity: 8,
  forum: 1,
  question: 26,
  paidAnswer: 24,
  post: 30,
  tip: 11,
  box: 3,
  luck: 3,
} satisfies Record<Purchase | 'post' | 'tip', number>
export type OrderKind = keyof typeof orderKinds
/** The kinds of bills for members who earn something by an order. 2 is the general one. */
const incomes: Partial<Record<OrderKind, number>> = { tip: 13, paidAnswer: 25 }

/** `received`: waits for a review. `done`: nothing more to do. `closed`: never paid. */
export type OrderState =
  'unpaid' | 'paid' | 'sent' | 'received' | 'done' | 'held' | 'refunding' | 'refunded' | 'closed'

type PaymentApp = 'weixin_app' | 'alipay'

export interface Order {
  id: string
  uid: number
  kind: OrderKind
  title: string
  /** The price. When there are several, as for a tip, the way to pay decides which one counts. */
  prices: Sums[]
  state: OrderState
  made: number
  sent?: number
  /** When an unpaid order closes by itself, or a sent one counts as received. */
  ends?: number
  paid?: { time: number; sums: Sums; way: Payment }
  /** The bills that payment apps got. Each may be paid, and the site hears of it later. */
  bills?: { app: PaymentApp; isPaid?: boolean }[]
  lines: Line[]
  address?: ShippingAddress
  /** When and why the buyer has asked for the money back. */
  refund?: { time: number; reason: string }
  /** What lay in the cart before, and lies there again when the order is given up. */
  fromCart?: CartItem[]
  /** The coupon that was used for it. */
  coupon?: number
  /** The key from the app under which the order was made. */
  key?: string
  /** Sent as it is. */
  more?: Partial<OrderRecord>
  /** The member who earns it. */
  seller?: number
  /** Gives the buyer what was bought. A guest may have logged in meanwhile, so the buyer is passed in. */
  settle?: (buyer: Member) => unknown
}

const ordersOf = perSite(seedOrders)
const day = 86_400_000

/** Marks an order as received. Those of the points mall aren't reviewed. */
export function receive(order: Order) {
  if (order.state === 'sent') order.state = order.kind === 'points' ? 'done' : 'received'
}

function returnCoupon(site: Site, { uid, coupon }: Order) {
  const buyer = site.member(uid)
  if (buyer && coupon) belongingsOf(site, buyer).coupons.set(coupon, {})
}

/** Closes an order that nobody has paid. What was in the cart lies there again. */
export function closeOrder(site: Site, order: Order) {
  if (order.state === 'closed') return
  order.state = 'closed'
  returnCoupon(site, order)
  const buyer = site.member(order.uid)
  if (!buyer) return
  const { cart } = belongingsOf(site, buyer)
  const isThere = ({ goods, course, values }: CartItem) =>
    cart.some(item => !item.isNow && item.goods === goods && item.course === course && item.values === values)
  cart.push(...(order.fromCart ?? []).filter(item => !isThere(item)))
}

/** All orders of a site, the newest first; after moving those whose time is over to their next state. */
export function orders(site: Site) {
  const all = ordersOf(site)
  for (const order of all)
    if (order.ends && order.ends < Date.now()) {
      if (order.state === 'unpaid' && !order.paid) closeOrder(site, order)
      receive(order)
    }
  return all
}

type Draft = Pick<Order, 'kind' | 'title' | 'prices'> & Partial<Order>

/** Makes an order for the caller. The same key gives the same order, unless that is closed. */
export function makeOrder(call: Call, draft: Draft) {
  const { uid } = loggedIn(call)
  const all = orders(call.site)
  const known =
    draft.key && all.find(order => order.uid === uid && order.key === draft.key && order.state !== 'closed')
  if (known) return known
  const now = Date.now()
  const order: Order = {
    id: `${now}${String(all.length).padStart(5, '0')}`,
    uid,
    state: 'unpaid',
    made: now,
    ends: now + day,
    lines: [],
    ...draft,
  }
  all.unshift(order)
  return order
}

const confirmed = perSite(() => new Map<string, string>())

/** A key for what a member is about to order, such as "forum 11": the app sends it back, enciphered, with the order. */
export function confirm(call: Call, what: string) {
  const key: string = randomUUID()
  confirmed(call.site).set(key, `${loggedIn(call).uid} ${what}`)
  return key
}

/** The key that came back, and what it is for. Nothing when it is unknown or another member's. */
export function confirmation(call: Call) {
  const key = decipher(call.fields.midkey)
  const [, uid, what = ''] = /^(\d+) (.*)$/.exec(confirmed(call.site).get(key) ?? '') ?? []
  return Number(uid) === loggedIn(call).uid ? { key, what } : undefined
}

/** An order of the caller, by its number or key. Each shop numbers its own orders. */
export function orderNamed(call: Call, id: unknown, ...kinds: OrderKind[]) {
  const { uid } = loggedIn(call)
  return orders(call.site).find(
    order =>
      order.uid === uid &&
      (order.id === String(id) || order.key === id) &&
      (!kinds.length || kinds.includes(order.kind)),
  )
}

/** `zero` is for orders that cost nothing. */
export type Payment = Method | 'zero'

const isFree = (price: Sums) => !Object.values(price).some(Number)

/**
 * The price for a way to pay. Nothing when it can't be paid that way, as with tokens for a price in money. Apple's
 * store has prices of its own.
 */
const priceIn = ({ prices }: Order, way: Payment) =>
  prices.find(price => {
    if (way === 'apple_iap') return true
    if (way === 'zero' || isFree(price)) return isFree(price)
    if (way === 'virtual') return price.tokens
    return way === 'integral' ? !price.yuan && !price.tokens : price.yuan
  })

/** The points that the buyer gets with an order. A refund takes them back. */
const giftOf = (site: Site, { lines }: Order) =>
  lines.reduce((sum, { course, goods, pieces }) => {
    const { gives = 0 } = courseById(course) ?? goodsById(site, goods) ?? {}
    return sum + gives * pieces
  }, 0)

/** What a line takes its pieces from: goods or a choice of them. Offers for groups count theirs by themselves. */
function stockOf(site: Site, { goods, pointsGoods, values, forGroup }: Line) {
  if (forGroup) return
  const item = goodsById(site, goods)
  return pointsGoodsById(site, pointsGoods) ?? (item && (choiceOf(item, values) ?? item))
}

/** Takes what was sold from the stock; a negative number of pieces goes back. */
function sell(site: Site, line: Line, pieces: number) {
  const stocked = stockOf(site, line)
  if (stocked) stocked.stock -= pieces
  const item = goodsById(site, line.goods)
  if (item) item.sold += pieces
}

/** Gives the buyer what was bought. Parcels are sent later, and courses wait for a review. */
export function deliver(site: Site, order: Order) {
  const member = site.member(order.uid)
  if (!member || order.state !== 'unpaid') return
  for (const line of order.lines) {
    if (line.course) giveCourse(belongingsOf(site, member), line.course)
    sell(site, line, line.pieces)
  }
  order.state = order.address ? 'paid' : order.lines.some(({ course }) => course) ? 'received' : 'done'
  const gift = giftOf(site, order)
  if (gift) addEntry(site, member, { score1: gift }, { info: `购买 ${order.title} 赠送` })
  order.settle?.(member)
  // Orders of a group are only sent when it is full.
  if (order.state === 'paid' && !order.more?.combination_id) soon(() => ship(site, order))
}

/**
 * Takes the money and gives the buyer what was bought, or says why not. A paid order isn't paid again.
 * For a free course the app asks for the delivery in a call of its own.
 */
export function payOrder(site: Site, order: Order, way: Payment, password?: string) {
  const member = site.member(order.uid)
  if (!member || order.state === 'closed') return '订单已关闭'
  if (order.paid) return
  const price = priceIn(order, way)
  if (!price) return '该订单不支持这种支付方式'
  if ((way === 'yue' || way === 'virtual') && !member.isGuest) {
    const known = paymentPasswords(site).get(member.uid)
    if (known !== password) return known ? '支付密码错误' : '请先设置支付密码'
  }
  const method = way === 'zero' ? undefined : way
  const { yuan, tokens, ...points } = price
  // What a payment app has taken is taken: then the shop has to see to it.
  const isShort = (line: Line) => (stockOf(site, line)?.stock ?? Infinity) < line.pieces
  if (!isOutside(method) && order.lines.some(isShort)) return '库存不足'
  if (!canPay(site, member, points, method)) return '积分不足'
  if (!canPay(site, member, price, method)) return '余额不足'
  order.paid = { time: Date.now(), sums: price, way }
  if (!isFree(price))
    addEntry(site, member, times(price, -1), {
      info: order.title,
      bill: orderKinds[order.kind],
      method,
      order: order.id,
    })
  const seller = site.member(order.seller)
  if (seller) addEntry(site, seller, price, { info: `收入：${order.title}`, bill: incomes[order.kind] ?? 2 })
  if (way !== 'zero' || order.kind !== 'school') deliver(site, order)
}

const tellBuyer = (site: Site, { uid, kind, id }: Order, title: string, content: string) =>
  tell(site, uid, { title, content, route: kind === 'points' ? 'shop_order' : 'shop_detail', link_id: id })

/**
 * A payment app tells that a bill was paid: the one with this number, or the latest. If the order was already paid or
 * closed, the money is still taken, and the member's bills show it.
 */
export function hearOfPayment(site: Site, order: Order, number: number) {
  const bill = number ? order.bills?.[number - 1] : order.bills?.at(-1)
  if (bill?.isPaid) return
  if (bill) bill.isPaid = true
  const method = bill?.app ?? 'apple_iap'
  const member = site.member(order.uid)
  if (!member || (!order.paid && order.state !== 'closed')) return payOrder(site, order, method)
  const { yuan = 0 } = priceIn(order, method) ?? {}
  const info = `${order.title}（${order.paid ? '重复支付' : '订单已关闭'}）`
  addEntry(site, member, { yuan: -yuan }, { info, bill: orderKinds[order.kind], method, order: order.id })
}

/** Sends the parcel of an order. */
export function ship(site: Site, order: Order) {
  if (order.state !== 'paid') return
  Object.assign(order, { state: 'sent', sent: Date.now(), ends: Date.now() + 7 * day })
  tellBuyer(site, order, '订单已发货', `${order.title} 已经寄出，请留意快递。`)
}

/** Gives money and points back in the way in which they were paid, and the coupon. */
export function refund(site: Site, order: Order) {
  const member = site.member(order.uid)
  if (!member || !order.paid || order.state === 'refunded') return
  order.state = 'refunded'
  returnCoupon(site, order)
  for (const line of order.lines) {
    sell(site, line, -line.pieces)
    if (line.course) belongingsOf(site, member).courses.delete(line.course)
  }
  const { sums, way } = order.paid
  const method = way === 'zero' ? undefined : way
  addEntry(site, member, sums, { info: `${order.title} 退款`, bill: 6, method, order: order.id })
  const gift = giftOf(site, order)
  if (gift) addEntry(site, member, { score1: -gift }, { info: `退回 ${order.title} 赠送` })
  tellBuyer(site, order, '退款成功', `${order.title} 的退款已原路退回。`)
}

/**
 * A bill for a payment app, or why there is none: the member may lack points that are a part of the price. Once it is
 * paid, the payment app tells the site itself.
 */
export function billFor(site: Site, order: Order, app: PaymentApp) {
  const price = priceIn(order, app)
  const member = site.member(order.uid)
  if (!price || !member || order.paid || order.state === 'closed') return '订单已支付或已关闭'
  if (!canPay(site, member, price, app)) return '积分不足'
  const bill = (order.bills ??= []).push({ app })
  return {
    out_trade_no: order.id,
    total_amount: yuan(price.yuan ?? 0),
    notify_url: `${siteAddress}demo/paid?order_id=${order.id}-${bill}`,
  }
}
