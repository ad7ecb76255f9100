import {
  boxGetOrderInfo,
  boxMyList,
  boxSetReceipt,
  type DrawRecord,
  getAwardGoods,
  lootGetGoods,
  lootGetOrderInfo,
  lootMyList,
  lootSetReceipt,
  type PrizeOrder,
  type PrizeRecord,
} from '@/api/boxes'
import { toAddress } from '@/kit/address'
import type { ShownOrder } from '../orders'

/** Prizes come out of a box or a draw; each has calls and pages of its own, and the addresses of another shop. */
export const prizeKinds = {
  box: {
    list: boxMyList,
    one: boxGetOrderInfo,
    claim: getAwardGoods,
    receive: boxSetReceipt,
    shop: 'points',
    note: '备注信息',
    claimPage: '/packageD/blind-box/create-order',
    /** Where a prize that is a course is claimed. */
    coursePage: '/packageD/blind-box/course-list',
    orderPage: '/packageD/blind-box/order-detail',
    none: '还没有开启过盲盒',
  },
  draw: {
    list: lootMyList,
    one: lootGetOrderInfo,
    claim: lootGetGoods,
    receive: lootSetReceipt,
    shop: 'mall',
    note: '备注',
    claimPage: '/packageD/blind-box/create-luck-order',
    coursePage: '',
    orderPage: '/packageD/blind-box/order-luck-detail',
    none: '还没有参与过夺宝',
  },
} as const
export type PrizeKind = (typeof prizeKinds)[keyof typeof prizeKinds]

/** Whether a page is about boxes or draws: its address tells. */
export const kindOfRoute = (route: string) => prizeKinds[/luck|gem/.test(route) ? 'draw' : 'box']

export const prizeOf = ({ goods_info, box_data, loot_data }: PrizeOrder): Partial<PrizeRecord> =>
  goods_info ?? box_data?.goods_info ?? loot_data?.loot_info ?? loot_data ?? {}

export const prizeStates: Record<string, string | undefined> = {
  5: '待开奖',
  4: '待领取',
  3: '待发货',
  2: '待收货',
  1: '已完成',
  0: '已结束',
  [-1]: '已关闭',
}

/** Like an order of the shops, for the parts of their pages. A prize that isn't claimed, or is closed, has no picture. */
export function asOrder(prize: PrizeOrder): ShownOrder {
  const { delivery_time_show = '', delivery_type } = prize
  const status = Number(prize.order_status)
  const texts: Record<number, string | undefined> = {
    3: '等待卖家发货',
    2: `${delivery_time_show} 商家已发货`,
    1: '交易完成，感谢您的支持',
  }
  const isParcel = delivery_type === 'express'
  return {
    order_id: String(prize.order_id),
    _status: {
      _type: { 3: 1, 2: 2, 1: 4 }[status] ?? 5,
      _title: '',
      _msg: texts[status] ?? prizeStates[status],
      _payType: prize.pay_type ?? prize.pay_info?.name,
    },
    paid: 1,
    _add_time: status === 2 ? delivery_time_show : prize.create_time_show,
    real_name: prize.user_name,
    user_phone: prize.user_phone,
    user_address: prize.user_address,
    delivery_name: isParcel ? prize.delivery_name : undefined,
    delivery_id: isParcel ? prize.delivery_id : undefined,
  }
}

/** The digits of the number that has won a draw; none before it is drawn. Some sites put commas between them. */
export function digitsOf({ open_num: number = '' }: Pick<DrawRecord, 'open_num'>) {
  const digits = [...String(number).replaceAll(',', '')]
  return digits.some(Number) ? digits : []
}

const isCourse = (order: PrizeOrder) => Number(order.goods_type ?? prizeOf(order).type) === 1

/** Where a member goes on with what they have won; nothing, when there is nothing to do yet or any more. */
export function pageOfPrize(kind: PrizeKind, order: PrizeOrder) {
  const state = Number(order.order_status)
  if (state === 4) return claimPage(kind, order)
  return state > 0 && state < 4 ? toAddress(kind.orderPage, { orderId: order.order_id }) : undefined
}

export const claimPage = (kind: PrizeKind, order: PrizeOrder) =>
  toAddress((isCourse(order) && kind.coursePage) || kind.claimPage, { orderId: order.order_id })
