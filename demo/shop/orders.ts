/*
 * Turns stored orders into the records that the app shows, both for the mall or school and for the
 * points mall. `orderRecord` does the main work: it looks up the state's words, picks the price
 * and formats amounts and times. `pointsOrderRecord` builds on its result and adds what belongs to
 * the single points item. `ordersIn` chooses which of the caller's orders get that far, and
 * `courierSteps` derives the delivery's progress from the clock. Nothing here changes an order.
 */
import type { OrderedLine, OrderRecord, PointsOrderRecord } from '@/api/shopRecords'
import { lineProduct } from './cart'
import { type Call, flag, loggedIn } from '../call'
import { type Order, type OrderKind, orders, type OrderState, type Payment } from './cashier'
import { pointsGoodsById } from './goods'
import { type Line } from './lines'
import type { Viewer } from '../members/people'
import { pointsGoodsRecord } from '../seed/pointsGoods'
import { type Sums, yuan } from '../sums'
import { dateTime } from '../time'

/** The number and the words that the app gets for each state. */
const states: Record<OrderState, [type: number, title: string, message: string]> = {
  unpaid: [0, '待付款', '请尽快付款，超时订单会自动关闭'],
  paid: [1, '待发货', '卖家正在准备，四十八小时内寄出'],
  sent: [2, '待收货', '包裹在路上了'],
  received: [3, '待评价', '已收货，说说用得怎么样'],
  done: [4, '已完成', '交易完成，谢谢惠顾'],
  held: [5, '处理中', '客服正在核对这笔订单'],
  refunding: [-1, '退款中', '退款申请已提交，等待卖家处理'],
  refunded: [-2, '已退款', '钱已原路退回'],
  closed: [-3, '已关闭', '订单超时未付款，已关闭'],
}

/**
 * The words for how an order was paid. `orderRecord` reads them only once there is a payment;
 * until then it shows its own text for unpaid orders.
 */
export const ways: Record<Payment, string> = {
  yue: '余额支付',
  virtual: '代币支付',
  integral: '积分支付',
  weixin_app: '微信支付',
  alipay: '支付宝支付',
  apple_iap: '苹果内购',
  zero: '无需支付',
}

/**
 * Money comes before tokens, and an amount in points alone counts as nothing here: `{ yuan: 9.9 }`
 * gives "9.90", `{ tokens: 30 }` gives "30.00" and `{ score1: 100 }` gives "0.00".
 */
const inMoney = ({ yuan: money, tokens }: Sums) => yuan(money ?? tokens ?? 0)

/**
 * The price is taken out to be written as `truePrice`, then put back, because `lineProduct` needs
 * it together with the rest of the line.
 */
const orderedLine = (viewer: Viewer, { unique, pieces, price, reviewed, ...item }: Line): OrderedLine => ({
  unique,
  cart_num: pieces,
  truePrice: inMoney(price),
  is_reply: flag(reviewed),
  productInfo: lineProduct(viewer, { ...item, price }),
})

/**
 * Whole seconds until a moment, never below 0. An end 90,400 ms away gives 90; a missing end
 * counts as the year 1970 and so gives 0.
 */
const left = (ends = 0) => Math.max(0, Math.round((ends - Date.now()) / 1000))

/** An order of the mall or the school, as the app gets it. */
export function orderRecord(viewer: Viewer, order: Order): OrderRecord {
  // `more` is spread last into the record, so its fields replace the defaults here, such as the
  // zeros for group purchases or the courier's data.
  const { state, address, lines, made, prices, paid, ends, refund } = order
  const [_type, _title, message] = states[state]
  // The app has its own words for this state.
  const waitsForOthers = state === 'paid' && order.more?.pink_id && !order.more.is_pink_success
  // The reason follows the state's message, whatever the state is, as long as the order has a
  // refund with a reason.
  const reason = refund?.reason ? `，原因：${refund.reason}` : ''
  const _msg = waitsForOthers ? '' : message + reason
  // Once paid, the order shows what was really paid; before that, the first of its possible
  // prices. With no price at all, the empty default makes the amounts "0.00".
  const [price = {}] = paid ? [paid.sums] : prices
  const cash_type = price.tokens ? 2 : 1
  const written = dateTime(made)
  // Courier data needs both a state after dispatch and an address, so orders without an address,
  // and those in a refund, get empty fields. The parcel's number is made from the last ten
  // characters of the order's id.
  const wasSent = ['sent', 'received', 'done'].includes(state) && !!address
  return {
    order_id: order.id,
    _status: { _type, _title, _msg, _payType: paid ? ways[paid.way] : '未支付' },
    status: _type,
    status_pic: '',
    paid: flag(paid),
    pay_price: inMoney(price),
    total_price: inMoney(price),
    pay_postage: '0.00',
    coupon_price: '0.00',
    score_num_pay: '0.00',
    deduction_price: '0.00',
    cash_type,
    total_num: lines.reduce((sum, { pieces }) => sum + pieces, 0),
    cartInfo: lines.map(line => {
      // The line's own `cash_type` goes last, to replace the one that `lineProduct` may have
      // given. It is the order's: 2 if the price had tokens, otherwise 1.
      const { productInfo, ...ordered } = orderedLine(viewer, line)
      // A course that is sold for money was paid for in tokens on an iPhone.
      return { ...ordered, productInfo: { ...productInfo, ...(line.course && paid && { cash_type }) } }
    }),
    _add_time: written,
    add_time_y: written.slice(0, 10),
    add_time_h: written.slice(11),
    out_time: state === 'unpaid' ? left(ends) : 0,
    receiving_time: state === 'sent' ? left(ends) : 0,
    real_name: address?.real_name ?? '',
    user_phone: address?.phone ?? '',
    user_address: address ? [address.province, address.city, address.district, address.detail].join(' ') : '',
    no_delivery: 0,
    delivery_name: wasSent ? '顺路快递' : '',
    delivery_id: wasSent ? `SL${order.id.slice(-10)}` : '',
    ShipperCode: wasSent ? 'SL' : '',
    order_sn: wasSent ? `SL${order.id.slice(-10)}` : '',
    combination_id: 0,
    pink_id: 0,
    is_pink_success: 0,
    seckill_id: 0,
    stop_time: 0,
    ...order.more,
  }
}

/** An order of the points mall. It has only one line. */
export function pointsOrderRecord(viewer: Viewer, order: Order): PointsOrderRecord | undefined {
  // The points mall describes its item in `product_info`, so the list of lines is dropped.
  const { cartInfo: _, ...record } = orderRecord(viewer, order)
  const { paid, prices, lines } = order
  // The goods are looked up anew by the id in the first line. If there are none with that id, the
  // whole result is undefined, which callers must handle.
  const item = pointsGoodsById(viewer.site, lines[0]?.pointsGoods)
  const [price = {}] = paid ? [paid.sums] : prices
  return (
    item && {
      ...record,
      product_info: pointsGoodsRecord(item),
      pay_score: price.score1 ?? 0,
      pay_cash: inMoney(price),
      pay_postage: yuan(item.postage ?? 0),
      pay_type: record._status._payType,
      shop_code: item.code ? order.id : 0,
      _pay_time: paid ? dateTime(paid.time) : '',
    }
  )
}

/** The caller's orders. `refunds` are those that were or will be refunded. Closed ones are in no list. */
export function ordersIn(call: Call, kind: OrderKind, state?: OrderState | 'refunds') {
  const { uid } = loggedIn(call)
  const isRefund = (order: Order) => order.state === 'refunding' || order.state === 'refunded'
  // Closed orders drop out before the state is compared, so asking for "closed" gives an empty
  // list. Without a state, the orders of that kind in all other states remain.
  return orders(call.site).filter(
    order =>
      order.uid === uid &&
      order.kind === kind &&
      order.state !== 'closed' &&
      (!state || (state === 'refunds' ? isRefund(order) : order.state === state)),
  )
}

/**
 * Their order is the parcel's route: `courierSteps` turns each one's index into its time.
 */
const stations = [
  '包裹已揽收，【杭州西湖网点】',
  '已到达【杭州转运中心】',
  '正在派送，快递员 小周 13800008888',
]

/** The steps of the delivery so far, the oldest first. */
export function courierSteps({ sent = Date.now(), more }: Order) {
  if (more?.ShipperCode === 'NONE') return []
  // The steps lie nine hours apart, and those still to come are left out. A parcel sent ten hours
  // ago shows two steps, at 0 and 9 hours; the third appears after 18. An order without a time of
  // sending counts as sent just now and shows the first.
  return stations
    .map((AcceptStation, index) => ({ AcceptStation, time: sent + index * 9 * 3_600_000 }))
    .filter(({ time }) => time <= Date.now())
    .map(({ AcceptStation, time }) => ({ AcceptStation, AcceptTime: dateTime(time) }))
}
