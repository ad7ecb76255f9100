/*
 * Builds the sample orders of three shops from short drafts. The tables `mall`, `school` and
 * `prizes` hold the hand-written orders by id; `each` adds the shop's kind and `many` generates
 * runs of similar orders, and both pass through `place`, which works out lines, price, times and
 * payment. `seedOrders` joins the results with one order for each of certain other members and
 * sorts them by the time they were made. All times count back or forward from the clock at the
 * moment of the call, so every call gives fresh ones.
 */
import type { Order } from '../shop/cashier'
import { isParcel, type Line, linesOf, soldAs, sumOf } from '../shop/lines'
import { home } from './addresses'
import { goods } from './goods'
import {
  knownCourses as course,
  knownGoods as item,
  knownMembers,
  knownOrders as known,
  knownPointsGoods as prize,
} from './known'
import { members } from './members'

/**
 * In milliseconds, to match `Date.now()`.
 */
const hour = 3_600_000

/**
 * What a row has to say about an order. The omitted fields are worked out by `place`, so a row
 * can't set them, while optional ones such as `uid`, `prices` or `more` replace or extend what
 * `place` fills in.
 */
interface Draft
  extends
    Partial<Omit<Order, 'id' | 'kind' | 'state' | 'lines' | 'ends' | 'paid'>>,
    Pick<Order, 'kind' | 'state'> {
  /** Hours since it was made. */
  ago: number
  /**
   * Each item names what was bought by its id under `goods`, `course` or `pointsGoods`. Without
   * `pieces` it counts as one piece.
   */
  items: Partial<Line>[]
  /** Seconds until the order closes or, once sent, counts as received. */
  left?: number
}

/**
 * Turns one draft into a full order. The rest of the draft is spread last, so its fields win over
 * the computed ones: the closing mall order replaces `prices` with 12.5 yuan, and the orders of
 * other members replace `uid`. Without `left`, an unpaid or sent order ends 200,000 seconds from
 * now, about 55 and a half hours.
 */
function place(id: number, { items, ago, left = 200_000, ...draft }: Draft): Order {
  const made = Date.now() - ago * hour
  const lines = linesOf(
    // Each shop numbers its own orders.
    `${draft.kind}-${id}`,
    items.map(item => ({ pieces: 1, ...item })),
  )
  // Taken from the lines alone. A draft's own `prices` changes what the order shows but not
  // `paid.sums`, which keeps this sum; the group orders therefore put their 39.9 yuan on the item
  // instead.
  const price = sumOf(lines)
  // Sending comes 20 hours after the order was made, so an order with `ago` 70 was sent 50 hours
  // ago. Keep `ago` above 20 for sent and received orders, or the time of sending lies in the
  // future.
  const sent = draft.state === 'sent' || draft.state === 'received' ? made + 20 * hour : undefined
  // The first match wins: a sum with both yuan and points counts as 'yue', and a sum with neither
  // yuan nor tokens falls through to 'integral'. It only reaches the order when the state isn't
  // 'unpaid'.
  const way = price.yuan ? 'yue' : price.tokens ? 'virtual' : 'integral'
  // The order is titled after its first line, whatever else it holds; a draft without items would
  // get an empty title.
  const [first] = lines
  return {
    id: String(id),
    uid: knownMembers.member,
    title: (first && soldAs(first)?.name) ?? '',
    prices: [price],
    made,
    sent,
    lines,
    ends: draft.state === 'unpaid' || draft.state === 'sent' ? Date.now() + left * 1000 : undefined,
    paid: draft.state === 'unpaid' ? undefined : { time: made + 60_000, sums: price, way },
    address: lines.some(isParcel) ? home : undefined,
    ...draft,
  }
}

/**
 * Keyed by order id. Two rows with the same id would not fail: the later one would silently
 * replace the earlier. The 90,061 seconds left on the unpaid order are 1 day, 1 hour, 1 minute and
 * 1 second, so every unit of a countdown has a value, while the closing order has one minute from
 * the moment of seeding.
 */
const mall: Record<number, Omit<Draft, 'kind'>> = {
  1: {
    state: 'received',
    ago: 300,
    items: [
      { goods: item.choices, values: '米白,600毫升' },
      { goods: item.mitts, reviewed: true },
    ],
  },
  [known.unpaid]: {
    state: 'unpaid',
    ago: 1,
    left: 90_061,
    items: [{ goods: item.lamp }, { goods: item.tripod }, { goods: item.peel, pieces: 2 }],
  },
  [known.closing]: {
    state: 'unpaid',
    ago: 23,
    left: 60,
    items: [{ goods: item.mitts }],
    prices: [{ yuan: 12.5 }],
    more: { pay_price: '12.5', coupon_price: '12.50' },
  },
  [known.groupOpen]: {
    state: 'paid',
    ago: 20,
    items: [{ goods: 32, price: { yuan: 39.9 } }],
    more: { combination_id: 1, pink_id: 1 },
  },
  [known.onItsWay]: {
    state: 'sent',
    ago: 70,
    items: [{ goods: item.lamp, pieces: 2 }],
    more: { seckill_id: 1 },
  },
  [known.withoutCourier]: { state: 'sent', ago: 90, items: [{ goods: 30 }], more: { no_delivery: 1 } },
  [known.withoutSteps]: {
    state: 'sent',
    ago: 50,
    left: 60_000,
    items: [{ goods: 21 }, { goods: 22 }, { goods: 23 }],
    more: { ShipperCode: 'NONE' },
  },
  [known.toReview]: {
    state: 'received',
    ago: 400,
    items: [item.soldOut, item.peel, 12, item.gone, 24, item.longName].map(goods => ({ goods })),
  },
  [known.groupFull]: {
    state: 'received',
    ago: 520,
    items: [{ goods: 32, price: { yuan: 39.9 } }],
    more: { combination_id: 1, pink_id: 2, is_pink_success: 1 },
  },
  [known.held]: { state: 'held', ago: 600, items: [{ goods: 29 }] },
  [known.refunding]: { state: 'refunding', ago: 120, items: [{ goods: 28, pieces: 2 }] },
  [known.refunded]: { state: 'refunded', ago: 700, items: [{ goods: 26 }, { goods: 27 }] },
}

/**
 * The ids written as plain numbers must differ from those in `known`, since a repeated key drops
 * the earlier row. In the order of three courses, the `course` inside `map` is a single id that
 * hides the imported table of the same name; the array before it still reads from the table.
 */
const school: Record<number, Omit<Draft, 'kind'>> = {
  1: { state: 'received', ago: 700, items: [{ course: course.boughtFilm }] },
  [known.unpaidColumn]: { state: 'unpaid', ago: 2, items: [{ course: course.column }] },
  [known.unpaidSingle]: { state: 'unpaid', ago: 3, items: [{ course: course.sound }] },
  [known.unpaidInTokens]: { state: 'unpaid', ago: 4, items: [{ course: course.tokens }] },
  [known.courses]: {
    state: 'done',
    ago: 900,
    items: [course.boughtArticle, course.boughtSound, 23].map(course => ({ course, reviewed: true })),
  },
  3007: { state: 'paid', ago: 30, items: [{ course: 22 }] },
  3008: { state: 'sent', ago: 60, items: [{ course: 24 }] },
  3005: { state: 'refunding', ago: 200, items: [{ course: 21 }] },
  3006: { state: 'refunded', ago: 950, items: [{ course: 25 }] },
}

/**
 * These become orders of kind 'points'. Ids need to be unique within this shop only, which is why
 * all three tables can have an order 1. The generated orders of this shop start at 2101, so ids
 * added here should stay clear of 2101 to 2112.
 */
const prizes: Record<number, Omit<Draft, 'kind'>> = {
  1: { state: 'done', ago: 800, items: [{ pointsGoods: prize.points }] },
  [known.unpaidPrize]: { state: 'unpaid', ago: 1, items: [{ pointsGoods: prize.both }] },
  [known.unpaidCode]: { state: 'unpaid', ago: 2, items: [{ pointsGoods: prize.textAndPicture }] },
  [known.closingPrize]: { state: 'unpaid', ago: 23, left: 60, items: [{ pointsGoods: prize.money }] },
  [known.prizeToSend]: { state: 'paid', ago: 9, items: [{ pointsGoods: prize.postage }] },
  [known.prizeOnItsWay]: { state: 'sent', ago: 60, items: [{ pointsGoods: prize.limited }] },
  [known.prizeWithoutCourier]: {
    state: 'sent',
    ago: 62,
    items: [{ pointsGoods: 12 }],
    more: { no_delivery: 1 },
  },
  [known.prizeWithoutSteps]: {
    state: 'sent',
    ago: 30,
    items: [{ pointsGoods: 13 }],
    more: { ShipperCode: 'NONE' },
  },
  [known.code]: { state: 'done', ago: 100, items: [{ pointsGoods: prize.text }] },
  2009: { state: 'done', ago: 110, items: [{ pointsGoods: prize.picture }] },
  2010: { state: 'done', ago: 120, items: [{ pointsGoods: prize.textAndPicture }] },
}

/**
 * Object keys come back as strings, so the id is made a number again for `place`. The order of the
 * entries doesn't matter, because `seedOrders` sorts at the end.
 */
const each = (kind: Order['kind'], drafts: Record<number, Omit<Draft, 'kind'>>) =>
  Object.entries(drafts).map(([id, draft]) => place(Number(id), { kind, ...draft }))

/**
 * Makes `count` orders with consecutive ids, passing each draft its index from 0. `many(5001, 117,
 * …)` fills 5001 to 5117, so ranges of the same kind need room between them. The index may also
 * pick the goods: the 12 points orders use points goods 14 to 25, and a count above 13 would run
 * past 26, the last one in the list.
 */
const many = (from: number, count: number, draft: (index: number) => Draft) =>
  Array.from({ length: count }, (_, index) => place(from + index, draft(index)))

/** The orders of the ordinary member, in every state, and those of the others, the newest first. */
export function seedOrders(): Order[] {
  // The table has three received orders, so 117 more are generated and the ordinary member has 120
  // received mall orders. Counting them here keeps that total when a received row is added to or
  // removed from `mall`.
  const toReview = Object.values(mall).filter(({ state }) => state === 'received').length
  // Goods marked as gone are left out of the generated orders. The index wraps around this list,
  // so goods repeat once all of them have been used.
  const plain = goods.filter(({ isGone }) => !isGone)
  return [
    ...each('mall', mall),
    ...each('school', school),
    ...each('points', prizes),
    ...many(5001, 120 - toReview, index => ({
      kind: 'mall',
      state: 'received',
      ago: 24 * (40 + index * 3),
      items: [{ goods: plain[index % plain.length]?.id }],
    })),
    ...many(5201, 4, index => ({
      kind: 'mall',
      state: 'done',
      ago: 9000 + index * 24,
      items: [{ goods: 5 + index, reviewed: true }],
    })),
    ...many(2101, 12, index => ({
      kind: 'points',
      state: 'done',
      ago: 1000 + index * 50,
      items: [{ pointsGoods: 14 + index }],
    })),
    ...members
      .filter(({ uid, level }) => uid !== knownMembers.member && level > 1)
      .map(({ uid }) =>
        place(6000 + uid, {
          uid,
          kind: 'mall',
          state: 'received',
          ago: uid * 20,
          items: [{ goods: 2 + (uid % 7) }, { goods: 12 }],
        }),
      ),
  ].sort((one, other) => other.made - one.made)
}
