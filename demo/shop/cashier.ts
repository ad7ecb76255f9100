import { randomUUID } from 'node:crypto'
import type { OrderRecord, ShippingAddress } from '@/api/shopRecords'
import { belongingsOf } from '../members/belongings'
import { type Call, loggedIn } from '../call'
import { decipher } from '../cipher'
import { courseById } from './courses'
import { choiceOf, goodsById, pointsGoodsById } from './goods'
import type { Line } from './lines'
import { addEntry, canPay, paymentPasswords } from './money'
import { tell } from '../members/notices'
import { siteAddress } from '../pictures'
import type { Member } from '../seed'
import { seedOrders } from '../seed/orders'
import { perSite, type Site } from '../site'
import { type Method, type Sums, times } from '../sums'
import { soon } from '../time'

/** What is paid for, and how the wallet sorts its bill. */
const orderKinds = {
  mall: 3,
  course: 3,
  points: 3,
  membership: 7,
  tokens: 9,
  activity: 8,
  forum: 1,
  bounty: 26,
  look: 24,
  post: 30,
  tip: 11,
  box: 3,
  luck: 3,
}
export type OrderKind = keyof typeof orderKinds
/** And what somebody else earns with it; 2 where there is nothing more exact. */
const incomes: Partial<Record<OrderKind, number>> = { tip: 13, look: 25 }

/** `received` waits for a review, `done` for nothing more, `closed` was never paid. */
export type OrderState =
  'unpaid' | 'paid' | 'sent' | 'received' | 'done' | 'held' | 'refunding' | 'refunded' | 'closed'

type PaymentApp = 'weixin_app' | 'alipay'

export interface Order {
  id: string
  uid: number
  kind: OrderKind
  title: string
  /** What it costs. Where there are several prices, such as a tip's, the member chooses by the way to pay. */
  prices: Sums[]
  state: OrderState
  made: number
  sent?: number
  /** When it closes by itself as long as it is unpaid, or counts as received once it was sent. */
  ends?: number
  paid?: { time: number; sums: Sums; way: Payment }
  /** Those that payment apps got; each may be paid, and is told of late. */
  bills?: { app: PaymentApp; isPaid?: boolean }[]
  lines: Line[]
  address?: ShippingAddress
  /** The key of the app's own under which it was made. */
  key?: string
  /** Sent as it is. */
  more?: Partial<OrderRecord>
  /** The member who earns it. */
  seller?: number
  /** Gives what was bought; a guest who has logged in meanwhile is a member by then. */
  settle?: (buyer: Member) => unknown
}

const ordersOf = perSite(seedOrders)
const day = 86_400_000

/** What came from the points mall isn't reviewed. */
export function receive(order: Order) {
  if (order.state === 'sent') order.state = order.kind === 'points' ? 'done' : 'received'
}

/** All orders of a site, the newest first; those whose time is over are in their next state. */
export function orders(site: Site) {
  const all = ordersOf(site)
  for (const order of all)
    if (order.ends && order.ends < Date.now()) {
      if (order.state === 'unpaid' && !order.paid) order.state = 'closed'
      receive(order)
    }
  return all
}

type Draft = Pick<Order, 'kind' | 'title' | 'prices'> & Partial<Order>

/** An order of the member who calls. The same key gives the same order, as long as that isn't closed. */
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

/** The key that came back, and what it was given for; nothing when it is nobody's or somebody else's. */
export function confirmation(call: Call) {
  const key = decipher(call.fields.midkey)
  const [, uid, what = ''] = /^(\d+) (.*)$/.exec(confirmed(call.site).get(key) ?? '') ?? []
  return Number(uid) === loggedIn(call).uid ? { key, what } : undefined
}

/** An order of the member who calls, by its number or key. Shops count their orders apart. */
export function orderNamed(call: Call, id: unknown, ...kinds: OrderKind[]) {
  const { uid } = loggedIn(call)
  return orders(call.site).find(
    order =>
      order.uid === uid &&
      (order.id === String(id) || order.key === id) &&
      (!kinds.length || kinds.includes(order.kind)),
  )
}

/** `zero` settles what costs nothing. */
export type Payment = Method | 'zero'

const isFree = (price: Sums) => !Object.values(price).some(Number)

/**
 * What is taken when it is paid in that way; nothing when it can't be: tokens don't pay for what costs money. Apple's
 * store has prices of its own.
 */
const priceIn = ({ prices }: Order, way: Payment) =>
  prices.find(price => {
    if (way === 'apple_iap') return true
    if (way === 'zero' || isFree(price)) return isFree(price)
    if (way === 'virtual') return price.tokens
    return way === 'integral' ? !price.yuan && !price.tokens : price.yuan
  })

/** Points that come with what is bought, and go with it. */
const giftOf = (site: Site, { lines }: Order) =>
  lines.reduce((sum, { course, goods, pieces }) => {
    const { gives = 0 } = courseById(course) ?? goodsById(site, goods) ?? {}
    return sum + gives * pieces
  }, 0)

/** Gives what was bought. Parcels are still to be sent, and courses wait for their review. */
export function deliver(site: Site, order: Order) {
  const member = site.member(order.uid)
  if (!member || order.state !== 'unpaid') return
  const { courses } = belongingsOf(site, member)
  for (const { course, goods, pointsGoods, values, pieces } of order.lines) {
    if (course) courses.set(course, { bought: Date.now(), read: 0 })
    const item = goodsById(site, goods)
    const sold = pointsGoodsById(site, pointsGoods) ?? (item && (choiceOf(item, values) ?? item))
    if (sold) sold.stock -= pieces
  }
  order.state = order.address ? 'paid' : order.lines.some(({ course }) => course) ? 'received' : 'done'
  const gift = giftOf(site, order)
  if (gift) addEntry(site, member, { score1: gift }, { info: `购买 ${order.title} 赠送` })
  order.settle?.(member)
  // A group has to be full first.
  if (order.state === 'paid' && !order.more?.combination_id) soon(() => ship(site, order))
}

/**
 * Takes the money and gives what was bought. Says why not, when it can't; an order that is paid isn't paid again.
 * The app asks by itself for the delivery of a course that costs nothing.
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
  if (way !== 'zero' || order.kind !== 'course') deliver(site, order)
}

const tellBuyer = (site: Site, { uid, kind, id }: Order, title: string, content: string) =>
  tell(site, uid, { title, content, route: kind === 'points' ? 'shop_order' : 'shop_detail', link_id: id })

/**
 * A payment app tells what it has taken, by the number of the bill or for the latest one. For an order that is paid or
 * closed by then, the money is gone all the same, and the member's bills say so.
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

/** A parcel leaves the shop. */
export function ship(site: Site, order: Order) {
  if (order.state !== 'paid') return
  Object.assign(order, { state: 'sent', sent: Date.now(), ends: Date.now() + 7 * day })
  tellBuyer(site, order, '订单已发货', `${order.title} 已经寄出，请留意快递。`)
}

/** Money and points go back to where they came from. */
export function refund(site: Site, order: Order) {
  const member = site.member(order.uid)
  if (!member || !order.paid || order.state === 'refunded') return
  order.state = 'refunded'
  const { sums, way } = order.paid
  const method = way === 'zero' ? undefined : way
  addEntry(site, member, sums, { info: `${order.title} 退款`, bill: 6, method, order: order.id })
  const gift = giftOf(site, order)
  if (gift) addEntry(site, member, { score1: -gift }, { info: `退回 ${order.title} 赠送` })
  tellBuyer(site, order, '退款成功', `${order.title} 的退款已原路退回。`)
}

/**
 * What a payment app takes, or why it can't: points that belong to the price are the member's own. The app tells the
 * back end by itself once it has been paid there.
 */
export function billFor(site: Site, order: Order, app: PaymentApp) {
  const price = priceIn(order, app)
  const member = site.member(order.uid)
  if (!price || !member || order.paid || order.state === 'closed') return '订单已支付或已关闭'
  if (!canPay(site, member, price, app)) return '积分不足'
  const bill = (order.bills ??= []).push({ app })
  return {
    out_trade_no: order.id,
    total_amount: String(price.yuan ?? 0),
    notify_url: `${siteAddress}demo/paid?order_id=${order.id}-${bill}`,
  }
}
