import { isOn } from '@/api/reply'
import type { OrderedLine, OrderRecord, PointsOrderRecord } from '@/api/shopRecords'
import type { ShopName } from '@/api/shops'

/** What the parts of an order's page need to know of it, whatever was ordered. */
export type ShownOrder = Partial<OrderRecord> & Pick<OrderRecord, 'order_id' | '_status'>

export const actionNames = {
  cancel: '取消订单',
  pay: '立即支付',
  refund: '申请退款',
  follow: '查看物流',
  receive: '确认收货',
  again: '再次购买',
  review: '立即评价',
  open: '查看详情',
  group: '查看拼团',
  code: '查看兑换码',
  claim: '待领取',
}
export type OrderAction = keyof typeof actionNames

/** The actions that the member most likely wants: their buttons are coloured. */
export const isMain = (action: OrderAction) => ['pay', 'receive', 'review', 'group', 'claim'].includes(action)

type States = Record<number, OrderAction[] | undefined>
/** On an order's own page the button for reviews stands beside each line. */
const page: States = { 0: ['cancel', 'pay'], 1: ['refund'], 2: ['follow', 'receive'] }
const actions: Record<ShopName, { list: States; page: States }> = {
  mall: {
    list: {
      0: ['cancel', 'pay'],
      1: ['refund', 'open'],
      2: ['follow', 'receive'],
      3: ['again', 'review'],
      4: ['again'],
      5: ['open'],
    },
    page,
  },
  school: { list: { 1: ['open'], 2: ['receive'], 3: ['review'] }, page },
  points: {
    list: { 0: ['pay'], 1: ['open'], 2: ['follow', 'receive'] },
    page: { 0: ['pay'], 2: ['follow', 'receive'] },
  },
}

const isGroup = ({ combination_id }: Partial<OrderRecord>) => Number(combination_id) > 0

type AnyOrder = OrderRecord | PointsOrderRecord

/** Whether the order is for a code, and nothing is sent. */
export const isForCode = (order: AnyOrder) =>
  'product_info' in order && Number(order.product_info.is_virtual ?? 0) !== 0

/** Whether a courier is bringing it. */
export function isOnItsWay(shop: ShopName, order: AnyOrder) {
  const { no_delivery, _status } = order
  const isCarried = shop === 'school' ? Number(no_delivery ?? 1) !== 0 : !isOn(no_delivery)
  return _status._type === 2 && isCarried && !isForCode(order)
}

/** What can be done about an order, from its row in a list or on its own page. */
export function actionsFor(shop: ShopName, order: AnyOrder, place: 'list' | 'page'): OrderAction[] {
  const { _type } = order._status
  if (_type && isForCode(order)) return ['code']
  const known = actions[shop][place][_type] ?? []
  const possible = known.filter(action => action !== 'follow' || isOnItsWay(shop, order))
  const hasGroup = place === 'page' && shop !== 'points' && isGroup(order) && _type > 0
  return hasGroup ? [...possible, 'group'] : possible
}

/** Stands before the name of what was bought in a group or a flash sale. */
export function markOf(order: Pick<OrderRecord, 'combination_id' | 'seckill_id'>) {
  if (isGroup(order)) return '拼团'
  return Number(order.seckill_id) > 0 ? '秒杀' : undefined
}

/** How far an order has come, in words. The school tells buyers first what they can do, or wait for. */
export function stateText(order: Omit<ShownOrder, 'order_id'>, inSchool = false) {
  const { _msg = '', _type } = order._status
  const waiting = isGroup(order) && !isOn(order.is_pink_success) ? '等待其他人参加拼团' : ''
  if (!inSchool) return _msg || waiting
  if (!_msg) return ''
  return _type === 3 ? '快去评价一下吧' : waiting || _msg
}

/** Whether the order says that it was received: asked when the answer to that got lost. */
export const isReceived = (order?: Pick<OrderRecord, '_status'>) => !!order && order._status._type > 2

export const isReviewed = ({ is_reply }: OrderedLine) => isOn(is_reply)
