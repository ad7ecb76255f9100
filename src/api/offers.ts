import { get, list, type Nothing, post } from './call'
import type { ProductDetails, ProductRecord, Specifications } from './mall'
import type { Numeric } from './records'
import type { Flag, Id } from './reply'

// Groups that buy together

/** Goods that are cheaper for a group of so many buyers. */
export interface GroupOffer extends Specifications {
  id: Id
  product_id: Id
  title?: string
  image?: string
  images?: string[]
  /** In a group, and alone. */
  price?: Numeric
  product_price?: Numeric
  people?: Numeric
  stock?: Numeric
  sales?: Numeric
  /** HTML. */
  description?: string
}
export const getCombinationList = get<Nothing, GroupOffer[]>('/ebapi/pink_api/get_combination_list', list)

/** A group that looks for buyers. */
export interface RunningGroup {
  id: Id
  avatar?: string
  nickname?: string
  /** Buyers that are still missing. */
  count?: Numeric
  /** Seconds. */
  stop_time: Numeric
}

export interface OfferDetails extends Pick<ProductDetails, 'reply' | 'replyCount' | 'replyChance'> {
  storeInfo: GroupOffer
  pink?: RunningGroup[]
  /** What to say of groups that are full. */
  pink_ok_list?: string[]
  /** The reader's own group, or 0. */
  is_pink?: Id
}
export const combinationDetail = get<{ id: Id }, OfferDetails>('/ebapi/pink_api/combination_detail')

export interface Buyer {
  id: Id
  avatar?: string
}
/** One group. */
export interface GroupRecord {
  store_combination: GroupOffer
  /** Other offers. */
  store_combination_host?: GroupOffer[]
  /** The leader, and all others. */
  pinkT?: Buyer
  pinkAll?: Buyer[]
  /** Buyers that are still missing. */
  count?: Numeric
  /** Seconds that are left from now on. */
  time_end?: Numeric
  /** The reader belongs to it. */
  userBool?: Flag
  /** The reader's order. */
  current_pink_order?: Id
}
export const getPink = post<{ id: Id }, GroupRecord>('/ebapi/pink_api/get_pink')

// Flash sales

/** An hour or so in which some goods are cheaper. */
export interface SaleSlot {
  id: Id
  /** When it begins, and what it is doing, in words. */
  time: string
  state?: string
  /** 0 over, 1 on sale, 2 still to come. */
  status: Numeric
  /** When it ends, in seconds. */
  stop: Numeric
}
export const seckillIndex = get<Nothing, { seckillTime?: SaleSlot[]; seckillTimeIndex?: Numeric }>(
  '/ebapi/seckill_api/seckill_index',
  { empty: {} },
)

export interface SaleGoods {
  id: Id
  product_id: Id
  image?: string
  title?: string
  price?: Numeric
  stock?: Numeric
  /** How much is sold. */
  percent?: Numeric
}
/** All goods of a slot; `limit` and `offset` stay 0. */
export const seckillList = post<{ time: Id; limit: 0; offset: 0 }, SaleGoods[]>(
  '/ebapi/seckill_api/seckill_list',
  list,
)

export interface SaleDetails extends ProductDetails {
  storeInfo: ProductRecord & {
    images?: string[]
    title?: string
    /** The most that one may buy. */
    num?: Numeric
  }
}
export const seckillDetail = post<{ id: Id }, SaleDetails>('/ebapi/seckill_api/seckill_detail')
