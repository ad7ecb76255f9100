/*
 * Lists, shows, cancels, receives and tracks orders for the mall, the school and the points mall.
 * The functions list, withOrder and follow take order kinds and return a handler, so each path
 * reaches just the kinds it names. withOrder finds the order and hands it to whole, take or
 * cancel, and the last two check its state before they change anything through the cashier. The
 * demo paths ship and refund orders through developers.
 */
import { type Call, type Paths, ok, pageOf, refuseInShop } from '../call'
import {
  closeOrder,
  type Order,
  type OrderKind,
  orderNamed,
  orders,
  type OrderState,
  receive,
  refund,
  ship,
} from '../shop/cashier'
import { courierSteps, orderRecord, ordersIn, pointsOrderRecord } from '../shop/orders'

const gone = refuseInShop('订单不存在')

const recordOf = (call: Call, order: Order) =>
  order.kind === 'points' ? pointsOrderRecord(call, order) : orderRecord(call, order)

/** The states by the numbers that the app sends. */
const states: Record<string, OrderState | 'refunds'> = {
  0: 'unpaid',
  1: 'paid',
  2: 'sent',
  3: 'received',
  4: 'done',
  '-3': 'refunds',
}

/**
 * The type field becomes a state through the table above: "2" lists sent orders and "-3" refunds.
 * A number that isn't in the table passes undefined, the same as leaving the state out.
 */
const list = (kind: OrderKind) => (call: Call) => {
  const records = pageOf(ordersIn(call, kind, states[String(call.fields.type)]), call.fields).map(order =>
    recordOf(call, order),
  )
  // In lists of courses only the lines of an order tell whether it costs money or tokens.
  return ok(kind === 'school' ? records.map(record => ({ ...record, cash_type: undefined })) : records)
}

/** Looks an order up, or refuses. */
const withOrder = (kinds: OrderKind[], answer: (order: Order, call: Call) => unknown) => (call: Call) => {
  // When both fields are sent, uni wins over order_id. An order of a kind not named here gets the
  // same refusal as one that doesn't exist.
  const order = orderNamed(call, call.fields.uni ?? call.fields.order_id, ...kinds)
  return order ? answer(order, call) : gone
}

const whole = (order: Order, call: Call) => ok(recordOf(call, order))

function take(order: Order) {
  // Just a sent order can be received, so a second tap or an outdated page ends here and receive
  // isn't run again.
  if (order.state !== 'sent') return refuseInShop('订单状态已变化，请刷新后再试')
  receive(order)
  return ok('', { msg: '收货成功' })
}

function cancel(order: Order, { site }: Call) {
  // A paid order can't be closed this way, and neither can one that is closed already.
  if (order.state !== 'unpaid') return refuseInShop('订单已支付或已关闭')
  closeOrder(site, order)
  return ok('', { msg: '取消订单成功' })
}

const follow =
  (...kinds: OrderKind[]) =>
  ({ site, fields }: Call) => {
    // The parcel number is made from the last ten characters of the order's id: an id ending in
    // 1234567890 is found by SL1234567890. Unpaid orders are passed over.
    const order = orders(site).find(
      ({ state, id, kind }) =>
        kinds.includes(kind) && state !== 'unpaid' && String(fields.order_sn) === `SL${id.slice(-10)}`,
    )
    // An unknown number isn't refused. It gives an empty list with Success false.
    const Traces = order ? courierSteps(order) : []
    return ok({ Success: Traces.length > 0, Traces })
  }

const developers = (change: (order: Order, call: Call) => void) => (call: Call) => {
  const order = orders(call.site).find(({ id }) => id === String(call.fields.order_id))
  if (!order) return gone
  // The change comes before the state is read, so the answer holds the new state.
  change(order, call)
  return ok({ state: order.state })
}

/** The calls about orders that the mall, the school and the points mall share. */
export const orderPaths: Paths = {
  'ebapi/user_api/get_user_order_list': list('mall'),
  'columnapi/user_api/get_user_order_list_zg': list('school'),
  'shopapi/user_api/get_user_order_list': list('points'),
  'ebapi/user_api/get_order': withOrder(['mall'], whole),
  'columnapi/user_api/get_order': withOrder(['school'], whole),
  'shopapi/user_api/get_order': withOrder(['points'], whole),

  'ebapi/auth_api/cancel_order': withOrder(['mall'], cancel),
  'columnapi/auth_api/cancel_order': withOrder(['school'], cancel),
  'ebapi/auth_api/time_out': withOrder(['mall'], ({ state }) => ok(state === 'closed' ? 0 : 1)),
  /** The school's orders are received here, too. */
  'ebapi/user_api/user_take_order': withOrder(['mall', 'school'], take),
  'shopapi/user_api/user_take_order': withOrder(['points'], take),
  'ebapi/auth_api/getMessage': follow('mall', 'school'),
  'shopapi/auth_api/getMessage': follow('points'),

  'demo/ship': developers((order, { site }) => ship(site, order)),
  'demo/refund': developers((order, { site }) => refund(site, order)),
}
