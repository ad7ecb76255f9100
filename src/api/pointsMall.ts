/*
 * Declares the requests of the points mall, from browsing its goods to ordering, paying and
 * receiving them. `createPointsOrder` makes the order; then `payWithScore` settles one that costs
 * no money, while `billForPointsOrder` fetches what a payment app needs for the others. Calls
 * about an existing order name it by `uni`.
 */
import { get, type Limits, list, order, post, send } from './call'
import type { AppBill } from './payments'
import type { Named, Numeric } from './records'
import { brings, type Id } from './reply'
import type { PointsGoodsRecord, PointsOrderRecord } from './shopRecords'

/** A section of the points mall with the first of its goods. */
export interface PointsColumn extends Named {
  /** 1: in rows, else in two columns. */
  type?: Numeric
  product_list?: PointsGoodsRecord[]
}
export const shopColumnList = post<Limits, PointsColumn[]>('/shopapi/shop_api/shop_column_list', {
  ...list,
  defaults: { page: 1, limit: 20 },
})
export const getShopColumnList = post<Limits & { id: Id }, PointsGoodsRecord[]>(
  '/shopapi/shop_api/get_shop_column_list',
  list,
)
/**
 * `storeInfo` is optional, so a page must cope with goods that don't come.
 */
export const shopDetails = post<{ id: Id }, { storeInfo?: PointsGoodsRecord }>('/shopapi/shop_api/details', {
  yes: 'ok',
  empty: {},
})
export const getPointsOrder = get<{ uni: Id }, PointsOrderRecord>('/shopapi/user_api/get_order')
export const getPointsOrderList = post<Limits, PointsOrderRecord[]>(
  '/shopapi/user_api/get_user_order_list',
  list,
)
/**
 * Changes the order although it goes out as GET.
 */
export const takePointsOrder = send<{ uni: Id }>('/shopapi/user_api/user_take_order', {
  yes: 'code',
  method: 'GET',
})
/** Takes the points of an order that costs no money. */
export const payWithScore = send<{ uni: Id }>('/shopapi/auth_api/pay_order_new', {
  yes: 'code',
  method: 'GET',
  always: { paytype: 'score', bill_type: 'pay_shop_product' },
})
/**
 * Shares its address with `payWithScore`, but the caller picks `paytype` and the answer is a bill
 * to hand on, not a finished payment.
 */
export const billForPointsOrder = get<{ uni: Id; paytype: string }, AppBill>(
  '/shopapi/auth_api/pay_order_new',
  {
    yes: 'code',
    empty: {},
  },
)
/**
 * The type of `totalNum` admits just 1, here and in `createPointsOrder`: one piece per order.
 */
export const confirmPointsOrder = post<
  { productId: Id; totalNum: 1 },
  { productInfo: PointsGoodsRecord; orderKey: string }
>('/shopapi/auth_api/confirm_order')
/** `result` is the new order's number. */
export const createPointsOrder = order<
  { productId: Id; addressId?: Id; totalNum: 1; mark: string; midkey: string },
  { result: string; pay_price: Numeric }
>('/shopapi/auth_api/create_order_new', {
  yes: brings('result'),
})
export const getRedeemCode = post<{ id: Id }, { code?: string; image?: string }>(
  '/shopapi/shop_api/getCode',
  { empty: {} },
)
