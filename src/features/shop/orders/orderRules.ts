import { isOn } from '@/api/reply'
import type { OrderedLine, OrderRecord } from '@/api/shopRecords'
import type { MoneyShop } from '@/api/shops'
import { orderShops } from './orderShops'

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
}
export type OrderAction = keyof typeof actionNames

/** The actions that the member most likely wants: their buttons are coloured. */
export const isMain = (action: OrderAction) => ['pay', 'receive', 'review', 'group'].includes(action)

type States = Record<number, OrderAction[] | undefined>
const inList: Record<MoneyShop, States> = {
  mall: {
    0: ['cancel', 'pay'],
    1: ['refund', 'open'],
    2: ['follow', 'receive'],
    3: ['again', 'review'],
    4: ['again'],
    5: ['open'],
  },
  school: { 1: ['open'], 2: ['receive'], 3: ['review'] },
}
const onPage: States = { 0: ['cancel', 'pay'], 1: ['refund'], 2: ['follow', 'receive'] }

const isGroup = ({ combination_id }: Pick<OrderRecord, 'combination_id'>) => Number(combination_id) > 0

const possible = (actions: OrderAction[] = [], shop: MoneyShop, order: OrderRecord) =>
  actions.filter(action => action !== 'follow' || orderShops[shop].isCarried(order))

/** What can be done about an order from its row in a list. */
export const actionsInList = (shop: MoneyShop, order: OrderRecord) =>
  possible(inList[shop][order._status._type], shop, order)

/** What can be done about an order on its own page, where the button for reviews stands beside each line. */
export function actionsOnPage(shop: MoneyShop, order: OrderRecord): OrderAction[] {
  const { _type } = order._status
  const actions = possible(onPage[_type], shop, order)
  return isGroup(order) && _type > 0 ? [...actions, 'group'] : actions
}

/** Marks before the name of what was bought in a group or a flash sale. */
export function marksOf(order: OrderRecord) {
  const marks = [isGroup(order) && '拼团', Number(order.seckill_id) > 0 && '秒杀']
  return marks.filter((mark): mark is string => !!mark)
}

/** How far an order has come, in words. The school tells buyers first what they can do, or wait for. */
export function stateText(
  order: Pick<OrderRecord, '_status' | 'combination_id' | 'is_pink_success'>,
  inSchool = false,
) {
  const { _msg = '', _type } = order._status
  const waiting = isGroup(order) && !isOn(order.is_pink_success) ? '等待其他人参加拼团' : ''
  if (!inSchool) return _msg || waiting
  if (!_msg) return ''
  return _type === 3 ? '快去评价一下吧' : waiting || _msg
}

/** Whether the order says that it was received: asked when the answer to that got lost. */
export const isReceived = (order?: Pick<OrderRecord, '_status'>) => !!order && order._status._type > 2

export const nameOf = ({ productInfo }: OrderedLine) => productInfo.store_name || productInfo.name || ''

export const piecesText = ({ cart_num }: OrderedLine) => (cart_num === undefined ? '' : `x ${cart_num}`)

/** What an order is called where it is paid. */
export const titleOf = ({ cartInfo: [first, ...more] = [] }: Partial<OrderRecord>) =>
  first ? nameOf(first) + (more.length ? '等' : '') : ''

export const isReviewed = ({ is_reply }: OrderedLine) => isOn(is_reply)
