/*
 * Declares the calls for courses: those collected or bought, their orders, and the coupons for
 * them. Each constant is a function that `get`, `post` or `send` builds from a path and options,
 * and its type parameters fix what it takes and answers. Orders, categories and coupons share
 * their record types with the shop, and nothing is stored here.
 */
import { get, type Limits, list, type Nothing, post, send } from './call'
import { type CategoryRecord, type CouponRecord, isCancelled, type OwnCoupon } from './ebapi'
import type { Numeric } from './records'
import type { Flag, Id } from './reply'
import type { CourseRecord, OrderRecord } from './shopRecords'

/** `is_column`: "0" columns, "1" single lessons. */
export const getCollectList = post<{ is_column: '0' | '1' }, { product?: CourseRecord }[]>(
  '/columnapi/column_api/get_collect_list',
  { empty: [] },
)
/** What the member has bought. */
export const getMyBuy = post<{ is_column: Flag; order: string }, unknown[]>(
  '/columnapi/column_api/get_my_buy',
  list,
)
export const delCollect = send<{ id: Id }>('/columnapi/column_api/delCollect', { yes: 'not-error' })

export const getTypeColumn = post<Nothing, CategoryRecord[]>('/columnapi/column_api/get_type_column', list)

export const getColumnOrder = post<{ uni: Id }, OrderRecord>('/columnapi/user_api/get_order')
export const getColumnOrderList = get<Limits & { type?: Numeric }, OrderRecord[]>(
  '/columnapi/user_api/get_user_order_list_zg',
  { empty: [] },
)
/**
 * Takes `order_id`, while `getColumnOrder` and `payFreeColumns` know an order by `uni`.
 * `isCancelled`, shared with ebapi, judges the reply.
 */
export const cancelColumnOrder = send<{ order_id: Id }>('/columnapi/auth_api/cancel_order', {
  method: 'GET',
  yes: isCancelled,
})
/** Settles an order that costs nothing. */
export const payFreeColumns = send<{ uni: Id }>('/columnapi/auth_api/pay_order_new', {
  method: 'GET',
  always: { paytype: 'zero' },
})

// Coupons for courses

export const getCourseCoupons = get<Limits, CouponRecord[]>(
  '/columnapi/coupons_api/get_issue_coupon_list',
  list,
)
export const takeCourseCoupon = send<{ couponId: Id }>('/columnapi/coupons_api/user_get_coupon')
export const getOwnCourseCoupons = get<Nothing, OwnCoupon[]>('/columnapi/coupons_api/get_use_coupons', list)
/**
 * Asks with a total price, which `getOwnCourseCoupons` doesn't take.
 */
export const getUserCouponOrder = get<{ totalPrice: Numeric }, OwnCoupon[]>(
  '/columnapi/coupons_api/get_user_coupon_order',
  list,
)
