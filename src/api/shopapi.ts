/*
 * Browses the points mall's columns and goods, then reads an order and settles it: both ways of
 * paying share one path and differ in `paytype` and in what the answer is used for.
 */
import { get, type Limits, post, send } from './call'
import type { AppBill } from './payapi'
import type { Id } from './reply'
import type { PointsOrderRecord } from './shopRecords'

// The points mall

export const shopColumnList = post<Limits>('/shopapi/shop_api/shop_column_list', {
  yes: 'not-error',
  defaults: { page: 1, limit: 20 },
})
export const getShopColumnList = post<Limits & { id: Id }>('/shopapi/shop_api/get_shop_column_list', {
  defaults: { page: 1, limit: 20 },
})
export const shopDetails = post<{ id: Id }>('/shopapi/shop_api/details', { yes: 'either' })
export const getPointsOrder = get<{ uni: Id }, PointsOrderRecord>('/shopapi/user_api/get_order')
const payPath = '/shopapi/auth_api/pay_order_new'
/** Takes the points of an order that costs no money. */
export const payWithScore = send<{ uni: Id }>(payPath, {
  method: 'GET',
  always: { paytype: 'score', bill_type: 'pay_shop_product' },
})
/**
 * Same path as `payWithScore`, but the caller names the `paytype`, and the answer is typed as a
 * bill.
 */
export const billForPointsOrder = get<{ uni: Id; paytype: string }, AppBill>(payPath)
