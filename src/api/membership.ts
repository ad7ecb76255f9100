import { get, type Limits, list, type Nothing, once, order, post } from './call'
import type { GoodsRecord, Numeric } from './records'
import type { Flag, Id } from './reply'

/** Redeems a card's code. */
export const conversionSecretKey = once<{ secret_key_num: string }>('vyapi/com/conversion_secret_key', {
  yes: 'ok',
  method: 'GET',
})
interface RedeemedCard {
  conversion_goods_name?: string
  secret_key_name?: string
  secret_key_number: string
  conversion_time: string
}
export const conversionSecretKeyRecord = get<Limits, RedeemedCard[]>(
  'vyapi/com/conversion_secret_key_record',
  list,
)
/** A membership on sale. */
export interface MembershipPlan {
  id: Id
  name?: string
  /** The membership ends some day. */
  finite?: Flag
  /** On sale. */
  status?: Flag
  selling_price: Numeric
  selling_price_ios?: Numeric
  origin_price?: Numeric
  is_show_origin?: Flag
  is_recommend?: Numeric
  /** What Apple's store sells it as. */
  apple_iap_id?: string
}
export const getMembershipItem = get<Nothing, MembershipPlan[]>('/vyapi/membership/get_membership_item', list)
/** Something that a membership brings. */
export interface MembershipRight {
  id: Id
  logo?: string
  alias?: string
  summary?: string
  sort?: Numeric
  /** 1 opens `url`, 2 shows `content`. */
  jump?: Numeric
  url?: string
  /** HTML. */
  content?: string
}
export const getMembershipRight = get<Nothing, MembershipRight[]>(
  '/vyapi/membership/get_membership_right',
  list,
)
interface MembershipPurchase {
  id: Id
  item_name: string
  price: Numeric
  create_time_format: string
  /** Given by the site. */
  get_way?: Flag
}
export const getMembershipHistory = get<Nothing, MembershipPurchase[]>(
  '/vyapi/membership/get_membership_history',
  list,
)
/** Shows what is going to be bought; `createOrder` buys it. */
export const previewMembership = post<
  { item_id: Id },
  { item_info: { id: Id; selling_price: Numeric }; order_key: string }
>('/vyapi/membership/confirm_order')
export const createOrder = order<{ item_id: Id; midkey: string }, { order_id: Id }>(
  '/vyapi/membership/create_order',
)
/** Courses for members only. */
export const getMemberColumn = get<Nothing, GoodsRecord[]>('/columnapi/column_api/get_member_column', list)
export const getMembershipAgreement = get<Nothing, { name?: string; content?: string }>(
  '/vyapi/membership/get_membership_agreement',
  { empty: {} },
)
