import { get, type Limits, post } from './call'

export const getMemberProduct = get('/ebapi/public_api/get_member_product')
export const getUserCollectProduct = get<Limits>('/ebapi/store_api/get_user_collect_product', {
  defaults: { limit: 99 },
})
export const getViewList = get<{ page?: number }>('/ebapi/store_api/getViewList')
export const getUserOrderNum = get('/ebapi/user_api/get_user_order_num')
/** School columns to share: 1 bought, 2 collected. */
export const sendThreadKnowledge = post<{ type: number }>('/ebapi/column_api/send_thread_knowledge')
