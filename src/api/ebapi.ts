import { get, type Limits, type Nothing, post } from './call'
import type { GoodsRecord, Numeric } from './records'
import type { Flag, Id } from './reply'

export const getMemberProduct = get('/ebapi/public_api/get_member_product')
/** Goods that the member has collected; with `is_zg` it is a column of the school. */
export interface CollectedProduct {
  pid: Id
  image: string
  store_name: string
  price: Numeric
  is_zg?: Flag
}
export const getUserCollectProduct = get<Limits, CollectedProduct[]>(
  '/ebapi/store_api/get_user_collect_product',
  { defaults: { limit: 99 } },
)
/** `productId`: one id, or several joined with commas. */
export const collectDelete = post<{ productId: Id }>('/ebapi/store_api/collectDelete')
export const getCartList = post<Nothing, { valid?: { productInfo: GoodsRecord }[] }>(
  '/ebapi/auth_api/get_cart_list',
)
export const getViewList = get<{ page?: number }>('/ebapi/store_api/getViewList')
/** Orders by what is to be done about them. */
export type OrderCounts = Partial<
  Record<'non_payment' | 'need_send_order' | 'wait_order' | 'need_evaluate_order' | 'refund_order', Numeric>
>
export const getUserOrderNum = get<Nothing, OrderCounts>('/ebapi/user_api/get_user_order_num')
/** School columns to share: 1 bought, 2 collected. */
export const sendThreadKnowledge = post<{ type: 1 | 2 }, GoodsRecord[]>(
  '/ebapi/column_api/send_thread_knowledge',
)
