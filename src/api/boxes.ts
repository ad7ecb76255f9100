import { get, type Nothing, okList, once, order, post, type Rows, send } from './call'
import type { GoodsRecord, Numeric, UserSummary } from './records'
import type { Flag, Id } from './reply'

export interface PrizeRecord {
  logo?: string
  title: string
  price: Numeric
  /** 1: a course of the school, which the member chooses; else something that is sent. */
  type?: Numeric
  /** Typed or HTML. */
  content?: string
}
export interface BoxRecord {
  id: Id
  title?: string
  price: Numeric
  /** What members earn by selling it. */
  sale_back?: Numeric
  goods?: PrizeRecord[]
}
export type Winner = Pick<UserSummary, 'nickname'> & { avatar_35?: string; avatar_64?: string }
export interface BoxOpening {
  id: Id
  user?: Winner
  goods_info: PrizeRecord
  /** What the box has cost. */
  price: Numeric
}
/** One entry in a draw. */
export interface DrawTicket {
  num: Numeric
  create_time_show: string
  status?: Numeric
}
/** What a member has won in a box, or the draw that they take part in. */
export interface PrizeOrder {
  order_id: Id
  /** 5 not drawn yet, 4 to be claimed, 3 claimed, 2 sent, 1 done, 0 over, -1 closed. */
  order_status: Numeric
  goods_type?: Numeric
  /** Each call has the prize in a place of its own: `prizeOf` finds it. */
  goods_info?: PrizeRecord
  box_data?: { goods_info?: PrizeRecord }
  loot_data?: Partial<PrizeRecord> & { loot_info?: PrizeRecord }
  /** The member's entries in a draw. */
  logs?: DrawTicket[]
  /** Money for a box, points for a draw. */
  price?: Numeric
  pay_type?: string
  pay_info?: { score: Numeric; name: string }
  user_name?: string
  user_phone?: string
  user_address?: string
  create_time_show?: string
  check_time_show?: string
  delivery_time_show?: string
  /** "express", or another way of delivery in words. */
  delivery_type?: string
  delivery_name?: string
  delivery_id?: string
  ShipperCode?: string
  order_sn?: string
}
export interface DrawRecord {
  id: Id
  title: string
  logo?: string
  price: Numeric
  /** Points for one entry, and what they are called. */
  score: Numeric
  flag_name: string
  need_num: Numeric
  user_num: Numeric
  /** 2 open, 1 drawn. */
  status: Numeric
  is_end?: Flag | boolean
  end_time_show?: string
  content?: string
  /** The number that has won, or its digits. */
  open_num?: Numeric | (number | string)[]
  ticket_title?: string
  ticket?: string
  ticket_time?: string
  prize?: { create_time?: string; time_str?: string }
  open_user?: Winner
}
interface DrawWin {
  loot_data: { loot_info: PrizeRecord }
  user?: Winner
}
/** A course that a member may choose as their prize. */
export interface AwardCourse extends GoodsRecord {
  name: string
  price: Numeric
  is_column?: Flag
}
interface Made {
  orderId: Id
  title: string
  money: Numeric
  successTip?: string
}
type Claim = { order_id: Id; user_name: string; user_phone: string; user_address: string; mark: string }
export const boxCateList = get<Nothing, { id: Id; title: string }[]>('box/index/cate_list', okList)
export const boxRecommendList = get<Nothing, BoxRecord[]>('box/index/recommend_list', okList)
export const boxGetCateList = get<Rows & { cate_id: Id }, BoxRecord[]>('box/index/get_cate_list', okList)
export const boxGetInfo = get<{ id: Id }, BoxRecord>('box/index/get_info', { yes: 'ok' })
export const boxGetIndexList = get<Rows, BoxOpening[]>('box/index/get_index_list', okList)
/** Openings that the phone doesn't know yet. */
export const boxGetLogList = get<{ box_id: Id; already_ids: string }, BoxOpening[]>(
  'box/index/get_log_list',
  okList,
)
export const boxCreateOrder = order<{ box_id: Id }, Made>('box/user/create_order', { yes: 'ok' })
export const createLuckOrder = order<{ sex: Numeric; birthday: string }, Made>('box/user/create_luck_order', {
  yes: 'ok',
})
/** 0 while there is no reading. */
export const getLuckNum = get<{ order_id: Id }, { luck_num: Numeric }>('box/user/get_luck_num', { yes: 'ok' })
export const boxGetOrderInfo = get<{ order_id: Id }, PrizeOrder>('box/user/get_order_info', { yes: 'ok' })
export const getAwardGoods = send<Claim>('box/user/get_award_goods', { yes: 'ok' })
export const getAwardCourses = post<
  { order_id: Id; page: number; key: string },
  { data: AwardCourse[]; count: Numeric }
>('box/user/get_column_list', { yes: 'ok', empty: { data: [], count: 0 } })
export const getAwardColumn = send<{ order_id: Id; column_id: Id }>('box/user/get_award_column', {
  yes: 'ok',
})
export const boxMyList = post<Rows, PrizeOrder[]>('box/user/my_list', okList)
export const boxSetReceipt = send<{ order_id: Id }>('box/user/set_receipt', { yes: 'ok' })
export const lootRecommendList = get<Nothing, DrawRecord[]>('loot/index/recommend_list', okList)
export const lootGetList = post<Rows & { type: number }, DrawRecord[]>('loot/index/get_list', okList)
export const lootGetInfo = post<{ id: Id }, DrawRecord>('loot/index/get_info', { yes: 'ok' })
export const lootGetIndexList = post<Rows, DrawWin[]>('loot/index/get_index_list', okList)
export const lootGetMyLog = post<{ loot_id: number }, DrawTicket[]>('loot/index/get_my_log', okList)
export const lootMyList = post<Rows, PrizeOrder[]>('loot/user/my_list', okList)
export const lootGetOrderInfo = post<{ order_id: Id }, PrizeOrder>('loot/user/get_order_info', { yes: 'ok' })
export const lootGetGoods = send<Claim>('loot/user/get_goods', { yes: 'ok' })
export const lootSetReceipt = send<{ order_id: Id }>('loot/user/set_receipt', { yes: 'ok' })
export const lootCreateOrder = once<{ loot_id: Id }>('loot/user/create_order', { yes: 'ok' })
