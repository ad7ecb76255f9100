/*
 * Sells boxes with a surprise prize and readings of the day, and runs draws for points. Boxes and
 * readings go through makeOrder, and their result is stored only when the order's settle callback
 * runs, to be looked up later by order id. Draws take points directly, and the entry that fills a
 * draw decides it. A box order starts at status 4, prize unclaimed, then moves to 3 once an
 * address is given, or to 1 once a course is taken or receipt confirmed. A draw's order isn't
 * stored but worked out from its entries and claims.
 */
import type { DrawRecord, PrizeOrder } from '@/api/boxes'
import { type Call, flag, loggedIn, ok, pageOf, type Paths, refuseInWords } from '../call'
import { makeOrder } from '../shop/cashier'
import { addEntry, canPay } from '../shop/money'
import { ways } from '../shop/orders'
import { summaryOf } from '../members/people'
import { photo } from '../pictures'
import { giveCourse, ownsCourse } from '../shop/courses'
import { boxCategories, boxes, boxOrders, type Draw, drawClaims, draws } from '../shop/prizes'
import { belongingsOf } from '../members/belongings'
import { courseRecord, courses } from '../seed/courses'
import { perSite } from '../site'
import { dateTime } from '../time'

const boxOf = (id: unknown) => boxes.find(box => box.id === Number(id))

/** Who has opened a box last, and what was in it. */
function openers(call: Call, box = boxes[0]) {
  // An undefined box, as boxOf gives for an unknown id, is replaced by the first box through the
  // default parameter. The spread also copes with an empty list of boxes.
  const { goods: all = [], price } = { ...box }
  // Prizes with a type are shown only when the box has no others.
  const parcels = all.filter(({ type }) => !type)
  const goods = parcels.length ? parcels : all
  // These thirty openings are made up and don't come from real orders. Members 4 to 27 take turns,
  // so index 25 is member 5 again, and the prizes go round in the same way.
  return Array.from({ length: 30 }, (_, index) => {
    const member = call.site.member(4 + (index % 24))
    const { nickname, avatar } = member ? summaryOf(call, member) : { nickname: '', avatar: '' }
    return {
      id: index + 1,
      user: { nickname, avatar_64: avatar, avatar_35: avatar },
      goods_info: goods[index % goods.length],
      price,
    }
  })
}

/**
 * Only the order is made here. The box order with its prize appears in the member's list once
 * settle has run.
 */
function orderBox(call: Call) {
  const { uid } = loggedIn(call)
  const box = boxOf(call.fields.box_id)
  if (!box?.goods?.length) return refuseInWords('盲盒已下架')
  const title = box.title ?? '盲盒'
  const order = makeOrder(call, {
    kind: 'box',
    title,
    prices: [{ yuan: Number(box.price) }],
    // This reads `order`, which is assigned only when makeOrder returns, so it must not be called
    // before that.
    settle() {
      const { goods = [] } = box
      // The last four digits of the order id choose the prize: with three prizes, an id ending in
      // 0007 gives 7 % 3 = 1, the second one. The same order thus always gets the same prize.
      const won = goods[Number(order.id.slice(-4)) % goods.length]
      boxOrders(call.site).unshift({
        uid,
        order_id: order.id,
        order_status: 4,
        goods_type: flag(Number(won?.type) === 1),
        goods_info: won,
        price: box.price,
        pay_type: order.paid && ways[order.paid.way],
        create_time_show: dateTime(Date.now()),
      })
    },
  })
  return ok({ orderId: order.id, title, money: box.price, successTip: '好运已到账' })
}

/**
 * Numbers of the readings by order id; order "1" is there from the start.
 */
const readings = perSite(() => new Map<string, number>([['1', 3]]))
function orderLuck(call: Call) {
  loggedIn(call)
  const { birthday } = call.fields
  if (!birthday) return refuseInWords('请填写出生年月')
  const order = makeOrder(call, {
    kind: 'luck',
    title: '今日时运',
    prices: [{ yuan: 1.99 }],
    // The number runs from 1 to 8 and depends on the length of the text alone: "1990-01-01" has 10
    // characters, 10 % 8 is 2, so the reading is 3.
    settle: () => readings(call.site).set(order.id, 1 + (String(birthday).length % 8)),
  })
  // The amount is written out here and has to agree with the price given to makeOrder above.
  return ok({ orderId: order.id, title: '今日时运', money: '1.99', successTip: '支付成功，静候佳音' })
}

/** A box without prizes is in no list, but opens by its address. */
const offered = boxes.filter(({ goods }) => goods.length)

/**
 * Finds the order only if it belongs to the member who calls, so another member's order id looks
 * the same as one that doesn't exist.
 */
const ownBox = (call: Call) => {
  const { uid } = loggedIn(call)
  return boxOrders(call.site).find(
    order => order.uid === uid && order.order_id === String(call.fields.order_id),
  )
}
const noOrder = refuseInWords('订单不存在')

/** What a member can still choose for a prize: courses that cost money and that they don't have. */
const prizeCourses = (call: Call) =>
  courses.filter(course => course.price && course.priceIn === 'yuan' && !ownsCourse(call, course))

/**
 * Status 3 with the address the prize goes to. Box orders take these fields over directly, while
 * draws keep them in drawClaims.
 */
function claimed({ fields }: Call): Partial<PrizeOrder> {
  return {
    order_status: 3,
    user_name: String(fields.user_name ?? ''),
    user_phone: String(fields.user_phone ?? ''),
    user_address: String(fields.user_address ?? ''),
    check_time_show: dateTime(Date.now()),
  }
}

// Draws

const numberOf = ({ others, entries }: Draw) => others + entries.length

/**
 * Describes a draw as it stands now. Status is 1 once there is a winner and 2 before that, even
 * when the time has run out, which is_end tells separately. The winning number and the winner's
 * name are added only to decided draws.
 */
function drawRecord(call: Call, draw: Draw): DrawRecord {
  const winner = draw.winner && call.site.member(draw.winner.uid)
  const summary = winner && summaryOf(call, winner)
  const last = draw.entries.at(-1)?.time ?? Date.now()
  return {
    id: draw.id,
    title: draw.title,
    logo: photo(draw.subject, 600, 600, 2),
    price: draw.price.toFixed(2),
    score: draw.score,
    flag_name: '积分',
    need_num: draw.need,
    user_num: numberOf(draw),
    status: draw.winner ? 1 : 2,
    is_end: !!draw.ends && draw.ends < Date.now(),
    end_time_show: draw.ends ? dateTime(draw.ends) : '',
    content: `${draw.title}一份，包邮。\r\n达标后自动开奖，公平公正。`,
    ticket_title: '排列五',
    // The lottery that decides comes after the last entry.
    ticket_time: dateTime(draw.winner ? last : (draw.ends ?? Date.now() + 86_400_000)).slice(0, 10),
    ...(draw.winner && {
      open_num: draw.winner.num,
      ticket: '5,1,2,3,4',
      prize: { create_time: dateTime(last), time_str: '.123' },
      open_user: summary && { nickname: summary.nickname, avatar_35: summary.avatar },
    }),
  }
}

/**
 * Callers may pass an id from another field. If that is undefined, the default applies and
 * fields.id is used instead.
 */
const drawOf = ({ site, fields }: Call, id: unknown = fields.id) =>
  draws(site).find(draw => draw.id === Number(id))

/**
 * Builds a member's order for a draw, using the draw's own id as the order id. The status is 5
 * while the draw is open, then 4 for the winner and 0 for the others. Three entries at 10 points
 * each show as 30 points paid.
 */
function drawOrder(call: Call, draw: Draw): PrizeOrder {
  const { uid } = loggedIn(call)
  const record = drawRecord(call, draw)
  const own = draw.entries.filter(entry => entry.uid === uid)
  const hasWon = draw.winner?.uid === uid
  const info = { title: record.title, logo: record.logo, price: record.price }
  // The claim is spread last so that its status, 3 or 1, replaces the 4 worked out here. In the
  // logs, 1 marks the winning number, 0 a losing one and 2 an undecided one.
  return {
    order_id: String(draw.id),
    order_status: draw.winner ? (hasWon ? 4 : 0) : 5,
    goods_type: 0,
    loot_data: { ...info, loot_info: info },
    logs: own.map(({ num, time }) => ({
      num,
      create_time_show: dateTime(time),
      status: draw.winner ? flag(draw.winner.num === num) : 2,
    })),
    pay_info: { score: draw.score * own.length, name: '积分' },
    create_time_show: own[0] && dateTime(own[0].time),
    ...(hasWon && drawClaims(call.site).get(draw.id)),
  }
}

function joinDraw(call: Call) {
  const member = loggedIn(call)
  const draw = drawOf(call, call.fields.loot_id)
  if (!draw || draw.winner || (draw.ends && draw.ends < Date.now())) return refuseInWords('夺宝已截止')
  const price = { score1: draw.score }
  // Checked before any points are taken, so a refused member loses nothing.
  if (!canPay(call.site, member, price)) return refuseInWords('积分不足')
  addEntry(call.site, member, { score1: -draw.score }, { info: `参与夺宝 ${draw.title}` })
  // Must be worked out before the push, which raises the count. With 5 others and 2 entries the
  // new number is 10,000,008.
  const num = 10_000_000 + numberOf(draw) + 1
  draw.entries.push({ uid: member.uid, num, time: Date.now() })
  // The new entry is counted here, so if 8 are needed and 7 were in, this member wins at once with
  // the number just given.
  if (numberOf(draw) >= draw.need) draw.winner = { uid: member.uid, num }
  return ok('参与成功')
}

/** Answers members who have taken part in a draw. */
const withOwnDraw = (answer: (call: Call, draw: Draw) => unknown) => (call: Call) => {
  const { uid } = loggedIn(call)
  const draw = drawOf(call, call.fields.order_id)
  // Members without an entry get the same answer as for a draw that doesn't exist.
  return draw?.entries.some(entry => entry.uid === uid) ? answer(call, draw) : noOrder
}

/** Boxes that hold a surprise, draws for points, and a reading of the day. */
export const boxPaths: Paths = {
  'box/index/cate_list': () => ok(boxCategories),
  'box/index/recommend_list': () => ok(offered.slice(0, 3)),
  'box/index/get_cate_list': ({ fields }) => {
    // A category that is missing or 0 means all boxes on offer.
    const wanted = Number(fields.cate_id)
    return ok(pageOf(wanted ? offered.filter(({ category }) => category === wanted) : offered, fields))
  },
  'box/index/get_info': ({ fields }) => {
    const box = boxOf(fields.id)
    return box ? ok(box) : refuseInWords('盲盒不存在')
  },
  'box/index/get_index_list': call => ok(pageOf(openers(call), call.fields)),
  'box/index/get_log_list': call => {
    // Ids the caller has already shown, separated by commas: "1,2" leaves 3 to 8 as the next six.
    // A missing field becomes NaN, which excludes nothing.
    const known = String(call.fields.already_ids).split(',').map(Number)
    return ok(
      openers(call, boxOf(call.fields.box_id))
        .filter(({ id }) => !known.includes(id))
        .slice(0, 6),
    )
  },
  'box/user/create_order': orderBox,
  'box/user/create_luck_order': orderLuck,
  'box/user/get_luck_num': call => {
    loggedIn(call)
    // 0 means that there is no reading yet, as real ones begin at 1.
    return ok({ luck_num: readings(call.site).get(String(call.fields.order_id)) ?? 0 })
  },
  'box/user/my_list': call => {
    const { uid } = loggedIn(call)
    return ok(
      pageOf(
        boxOrders(call.site).filter(order => order.uid === uid),
        call.fields,
      ),
    )
  },
  'box/user/get_order_info': call => {
    const order = ownBox(call)
    return order ? ok({ ...order, box_data: { goods_info: order.goods_info } }) : noOrder
  },
  'box/user/get_award_goods': call => {
    const order = ownBox(call)
    if (!order) return noOrder
    // Claiming moves the order away from 4, so a prize can't be claimed twice.
    if (Number(order.order_status) !== 4) return refuseInWords('奖品已领取')
    Object.assign(order, claimed(call))
    return ok('')
  },
  'box/user/get_column_list': call => {
    if (!ownBox(call)) return noOrder
    const word = String(call.fields.key ?? '').trim()
    // An empty word is part of every name, so it finds all the courses that can be chosen.
    const found = prizeCourses(call).filter(({ name }) => name.includes(word))
    return ok({
      count: found.length,
      data: pageOf(found, call.fields).map(course => ({
        ...courseRecord(course),
        is_column: flag(!course.type),
        author: { nickname: call.site.member(course.by)?.nickname },
      })),
    })
  },
  'box/user/get_award_column': call => {
    const order = ownBox(call)
    if (!order) return noOrder
    if (Number(order.order_status) !== 4) return refuseInWords('奖品已领取')
    const course = prizeCourses(call).find(({ id }) => id === Number(call.fields.column_id))
    // goods_type is 1 only for orders whose prize has type 1, so a parcel can't be exchanged for a
    // course. Courses the member already has were left out by prizeCourses.
    if (!course || !order.goods_type) return refuseInWords('该课程不可领取')
    giveCourse(belongingsOf(call.site, loggedIn(call)), course.id)
    const { name: title, image: logo, price } = courseRecord(course)
    // A new object is needed, because the order shares goods_info with the prize in the box, and
    // changing that one would alter the box for everybody.
    const goods_info = { ...order.goods_info, title, logo, price }
    Object.assign(order, { order_status: 1, check_time_show: dateTime(Date.now()), goods_info })
    return ok('领取成功')
  },
  'box/user/set_receipt': call => {
    const order = ownBox(call)
    if (!order) return noOrder
    order.order_status = 1
    return ok('')
  },

  'loot/index/recommend_list': call =>
    ok(
      draws(call.site)
        .slice(0, 3)
        .map(draw => drawRecord(call, draw)),
    ),
  'loot/index/get_list': call => {
    // Type 1 asks for decided draws, and anything else for those without a winner.
    const found = draws(call.site).filter(({ winner }) => !!winner === (Number(call.fields.type) === 1))
    return ok(pageOf(found, call.fields).map(draw => drawRecord(call, draw)))
  },
  'loot/index/get_info': call => {
    const draw = drawOf(call)
    return draw ? ok(drawRecord(call, draw)) : refuseInWords('夺宝不存在')
  },
  'loot/index/get_index_list': call => {
    // The latest winners are the made-up openers of the first box in another shape, cut to 13.
    const wins = openers(call).map(({ user, goods_info }) => ({
      user,
      loot_data: { loot_info: goods_info },
    }))
    return ok(pageOf(wins.slice(0, 13), call.fields))
  },
  'loot/index/get_my_log': call => {
    // An unknown draw gives an empty log, not a refusal.
    const draw = drawOf(call, call.fields.loot_id)
    return ok(draw ? drawOrder(call, draw).logs : [])
  },
  'loot/user/my_list': call => {
    const { uid } = loggedIn(call)
    // A draw appears once, however many entries the member has in it.
    const own = draws(call.site).filter(({ entries }) => entries.some(entry => entry.uid === uid))
    return ok(pageOf(own, call.fields).map(draw => drawOrder(call, draw)))
  },
  'loot/user/get_order_info': withOwnDraw((call, draw) => ok(drawOrder(call, draw))),
  'loot/user/get_goods': withOwnDraw((call, draw) => {
    // drawOrder includes an earlier claim, so after the first one the status is no longer 4 and a
    // second is refused.
    if (drawOrder(call, draw).order_status !== 4) return refuseInWords('奖品已领取')
    drawClaims(call.site).set(draw.id, claimed(call))
    return ok('')
  }),
  'loot/user/set_receipt': withOwnDraw((call, draw) => {
    // withOwnDraw lets in everybody who took part, so the winner has to be checked here.
    if (draw.winner?.uid !== loggedIn(call).uid) return noOrder
    // The earlier claim is spread first, which keeps the address while the status changes.
    drawClaims(call.site).set(draw.id, { ...drawClaims(call.site).get(draw.id), order_status: 1 })
    return ok('')
  }),
  'loot/user/create_order': joinDraw,
}
