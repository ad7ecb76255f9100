import { type Call, flag, loggedIn } from '../call'
import { orders, type Order, refund, ship } from './cashier'
import { attributesOf, goodsById, productRecord, skusOf } from './goods'
import { summaryOf } from '../members/people'
import type { Goods } from '../seed/goods'
import { knownGoods as item, knownMembers } from '../seed/known'
import { perSite, type Site } from '../site'
import { yuan } from '../sums'
import { dateTime, seconds, soon } from '../time'

const second = 1000
const hour = 3_600_000

/** The offer by which a line of the cart is cheaper: buying in a group, or a flash sale. */
export interface Deal {
  offer?: number
  /** The group to join. Without one the buyer opens a new group. */
  group?: number
  sale?: number
}

/** An offer for a group of buyers (`people`: how many). */
interface GroupOffer {
  id: number
  goods: number
  price: number
  people: number
  stock: number
  sales: number
}
interface Group {
  id: number
  offer: number
  /** Uids. The first buyer leads the group. */
  buyers: number[]
  ends: number
}

const offersOf = perSite((): GroupOffer[] => [
  // Without choices; the ordinary member has a group.
  { id: 1, goods: 32, price: 39.9, people: 3, stock: 120, sales: 318 },
  // Choices, one of which isn't made, and five groups.
  { id: 2, goods: item.choices, price: 68, people: 5, stock: 40, sales: 96 },
  // No reviews, two groups.
  { id: 3, goods: item.bare, price: 5.9, people: 2, stock: 1, sales: 12 },
  { id: 4, goods: 25, price: 59.8, people: 3, stock: 0, sales: 200 },
  { id: 5, goods: item.longName, price: 29.9, people: 10, stock: 500, sales: 77 },
])

const groupsOf = perSite((): Group[] => {
  const now = Date.now()
  const group = (id: number, offer: number, buyers: number[], left: number) => ({
    id,
    offer,
    buyers,
    ends: now + left,
  })
  const { member } = knownMembers
  return [
    // Running, full and failed groups, with and without the ordinary member.
    group(1, 1, [member, 5], 25 * hour),
    group(2, 1, [6, member, 7], 3 * hour),
    group(3, 1, [member, 8], -hour),
    group(4, 1, [9], 2 * hour),
    group(5, 1, [10, 11, 12], hour),
    group(6, 1, [13], -hour),
    group(7, 2, [14, 15, 16], 40 * second),
    group(8, 2, [17, 18], 5 * hour),
    group(9, 2, [19, 20, 21, 22], 50 * hour),
    group(10, 2, [23], 90 * 60 * second),
    group(11, 2, [24, 25], -10 * second),
    group(12, 3, [26], 6 * hour),
    group(13, 3, [27], 9 * hour),
  ]
})

/** The flash sales. Each is in every slot. */
const salesOf = perSite(() => [
  { id: 1, goods: item.lamp, price: 19.9, stock: 20, all: 50, most: 2 },
  { id: 2, goods: item.choices, price: 69, stock: 12, all: 40, most: 3 },
  { id: 3, goods: item.tripod, price: 49.5, stock: 0, all: 30, most: 1 },
  { id: 4, goods: item.pot, price: 29.9, stock: 3, all: 30, most: 1 },
  { id: 5, goods: 22, price: 9.9, stock: 80, all: 100, most: 5 },
])

const offerById = (site: Site, id: unknown) => offersOf(site).find(offer => offer.id === Number(id))
const peopleIn = (site: Site, group: Group) => offerById(site, group.offer)?.people ?? 0
const isFull = (site: Site, group: Group) => group.buyers.length >= peopleIn(site, group)
const isRunning = (site: Site, group: Group) => !isFull(site, group) && group.ends > Date.now()

/** All groups; those that have failed get their money back. */
function groups(site: Site) {
  for (const group of groupsOf(site))
    if (!isFull(site, group) && !isRunning(site, group))
      for (const order of orders(site))
        if (order.more?.pink_id === group.id && order.state === 'paid') refund(site, order)
  return groupsOf(site)
}

const ownGroup = (call: Call, offer: GroupOffer) =>
  groups(call.site).find(
    group =>
      group.offer === offer.id &&
      call.member &&
      group.buyers.includes(call.member.uid) &&
      isRunning(call.site, group),
  )

function offerRecord(call: Call, offer: GroupOffer) {
  const goods = goodsById(call.site, offer.goods)
  if (!goods) return
  const { image, price, slider_image, description } = productRecord(call, goods)
  return {
    id: offer.id,
    product_id: goods.id,
    title: goods.name,
    image,
    images: slider_image,
    description,
    price: yuan(offer.price),
    product_price: price,
    people: offer.people,
    stock: offer.stock,
    sales: offer.sales,
  }
}

export const offerRecords = (call: Call) =>
  offersOf(call.site).flatMap(offer => offerRecord(call, offer) ?? [])

/** An offer as its own page shows it, with the groups that still look for buyers. */
export function offerDetails(call: Call) {
  const offer = offerById(call.site, call.fields.id)
  const goods = goodsById(call.site, offer?.goods)
  if (!offer || !goods) return
  const own = groups(call.site).filter(group => group.offer === offer.id)
  const leaderOf = ({ buyers: [uid] }: Group) => call.site.member(uid)
  return {
    goods,
    storeInfo: {
      ...offerRecord(call, offer),
      productAttr: attributesOf(goods),
      productValue: goods.choices.length ? skusOf(goods) : [],
    },
    pink: own
      .filter(group => !isFull(call.site, group))
      .map(group => {
        const leader = leaderOf(group)
        return {
          id: group.id,
          avatar: leader && summaryOf(call, leader).avatar,
          nickname: leader?.nickname,
          count: offer.people - group.buyers.length,
          stop_time: seconds(group.ends),
        }
      }),
    pink_ok_list: own
      .filter(group => isFull(call.site, group))
      .map(group => `${leaderOf(group)?.nickname}拼团成功`),
    is_pink: ownGroup(call, offer)?.id ?? 0,
  }
}

export function groupDetails(call: Call) {
  const group = groups(call.site).find(({ id }) => id === Number(call.fields.id))
  const offer = offerById(call.site, group?.offer)
  if (!group || !offer) return
  const buyers = group.buyers.flatMap(uid => {
    const member = call.site.member(uid)
    return member ? { id: uid, avatar: summaryOf(call, member).avatar } : []
  })
  const isIn = !!call.member && group.buyers.includes(call.member.uid)
  const order = orders(call.site).find(
    ({ uid, more }) => uid === call.member?.uid && more?.pink_id === group.id,
  )
  const record = offerRecord(call, offer)
  return {
    store_combination: record,
    store_combination_host: offerRecords(call).filter(({ id }) => id !== offer.id),
    pinkT: buyers[0],
    pinkAll: buyers.slice(1),
    count: Math.max(0, offer.people - buyers.length),
    time_end: seconds(group.ends - Date.now()),
    userBool: flag(isIn),
    current_pink_order: order?.id ?? '',
    goods_cover: record?.image,
  }
}

// Flash sales

/** Five slots of an hour, counted since the epoch: one is over, one on sale, and the last one has nothing. */
export function slots() {
  const now = Math.floor(Date.now() / hour)
  return [-1, 0, 1, 2, 3].map(away => ({
    id: now + away,
    time: dateTime((now + away) * hour).slice(11, 16),
    state: away < 0 ? '已结束' : away ? '即将开始' : '抢购中',
    status: away < 0 ? 0 : away ? 2 : 1,
    stop: seconds((now + away + 1) * hour),
  }))
}

export function salesIn(call: Call, slot: number) {
  if (slot > Date.now() / hour + 2) return []
  return salesOf(call.site).flatMap(({ id, goods, price, stock, all }) => {
    const record = goodsById(call.site, goods)
    return record
      ? {
          id,
          product_id: goods,
          title: record.name,
          image: productRecord(call, record).image,
          price: yuan(price),
          stock,
          percent: Math.round(((all - stock) / all) * 100),
        }
      : []
  })
}

export function saleDetails(call: Call) {
  const sale = salesOf(call.site).find(({ id }) => id === Number(call.fields.id))
  const goods = goodsById(call.site, sale?.goods)
  if (!sale || !goods) return
  const record = productRecord(call, goods)
  const skus = Object.entries(skusOf(goods)).map(([values, sku]) => [
    values,
    { ...sku, price: yuan(sale.price), stock: Math.min(sku.stock ? Number(sku.stock) : 0, sale.stock) },
  ])
  return {
    goods,
    storeInfo: {
      ...record,
      images: record.slider_image,
      title: goods.name,
      price: yuan(sale.price),
      ot_price: record.price,
      sales: sale.all - sale.stock,
      stock: sale.stock,
      num: sale.most,
    },
    productAttr: attributesOf(goods),
    productValue: goods.choices.length ? Object.fromEntries(skus) : [],
  }
}

// Buying

/** The offer that a call asks for, with its price, or why it can't be had. Nothing for an ordinary purchase. */
export function dealOf(call: Call, goods: Goods): { price: number; deal: Deal } | string | undefined {
  const { combinationId, pinkId, secKillId, cartNum } = call.fields
  const { uid } = loggedIn(call)
  if (Number(combinationId)) {
    const offer = offerById(call.site, combinationId)
    if (offer?.goods !== goods.id) return '拼团商品已下架'
    if (offer.stock < Number(cartNum)) return '拼团商品库存不足'
    const group = groups(call.site).find(({ id }) => id === Number(pinkId))
    if (Number(pinkId) && !group) return '拼团不存在'
    if (group?.buyers.includes(uid)) return '您已经参加了这个团'
    if (group && !isRunning(call.site, group)) return isFull(call.site, group) ? '该团人数已满' : '该团已结束'
    return { price: offer.price, deal: { offer: offer.id, group: group?.id } }
  }
  if (!Number(secKillId)) return
  const sale = salesOf(call.site).find(({ id }) => id === Number(secKillId))
  if (sale?.goods !== goods.id) return '秒杀商品已下架'
  if (sale.most < Number(cartNum)) return `每人限购${sale.most}件`
  return sale.stock < Number(cartNum) ? '秒杀商品库存不足' : { price: sale.price, deal: { sale: sale.id } }
}

/** The offer as orders have it. */
export const dealRecord = ({ offer = 0, group = 0, sale = 0 }: Deal): Order['more'] => ({
  combination_id: offer,
  pink_id: group,
  seckill_id: sale,
  ...(sale && { stop_time: seconds((Math.floor(Date.now() / hour) + 1) * hour) }),
})

/** Puts a buyer who has paid into the group. If that is full or over by now, they open a new one. */
export function settleDeal(site: Site, order: Order, deal: Deal) {
  const pieces = order.lines.reduce((sum, line) => sum + line.pieces, 0)
  const sale = salesOf(site).find(({ id }) => id === deal.sale)
  if (sale) sale.stock = Math.max(0, sale.stock - pieces)
  const offer = offerById(site, deal.offer)
  if (!offer) return
  offer.stock = Math.max(0, offer.stock - pieces)
  offer.sales += pieces
  const all = groups(site)
  let group = all.find(({ id }) => id === deal.group)
  if (!group || !isRunning(site, group)) {
    group = { id: site.newId(), offer: offer.id, buyers: [], ends: Date.now() + 24 * hour }
    all.push(group)
  }
  order.more = { ...order.more, pink_id: group.id }
  join(site, group, order.uid)
}

/** Adds a buyer. Others follow by themselves until the group is full, and then the shop sends the parcels. */
function join(site: Site, group: Group, uid: number) {
  group.buyers.push(uid)
  if (!isFull(site, group))
    return soon(() => {
      const others = site.community.members.filter(
        ({ uid, level }) => level > 1 && !group.buyers.includes(uid),
      )
      const next = others.at(-1)
      if (next && isRunning(site, group)) join(site, group, next.uid)
    })
  for (const order of orders(site))
    if (order.more?.pink_id === group.id) {
      order.more = { ...order.more, is_pink_success: 1 }
      soon(() => ship(site, order))
    }
}
