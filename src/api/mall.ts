import { change, get, type Limits, list, type Nothing, okList, once, post, send } from './call'
import type { AppBill } from './payments'
import type { GoodsRecord, GoodsService, Numeric, PricePlan, ReviewRecord } from './records'
import { brings, type Envelope, type Flag, type Id } from './reply'
import type { CartLine, OrderedLine, OrderRecord } from './shopRecords'

/** A section of the mall's tab. */
interface GoodsSection {
  id: Id
  title: string
  /** The same, as the school has it. */
  name: string
  /** 1: in rows, else in two columns. */
  type?: Numeric
}
export const getStoreSet = post<Nothing, GoodsSection[]>('/ebapi/public_api/get_store_set', {
  empty: [],
  complete: sections => sections.map(section => ({ ...section, name: section.title })),
})
/** The goods of one kind. */
export const getKindProducts = post<Limits & { cid: Id }, GoodsRecord[]>(
  '/ebapi/store_api/get_product_list',
  list,
)
export interface GoodsFilter {
  keyword?: string
  /** A category. */
  sid?: Id
  /** Only the goods that members earn most by. */
  recommend_sell?: Flag
  salesOrder?: 'desc'
  priceOrder?: 'asc' | 'desc'
  /** The newest first. */
  news?: Flag
}
export const getProductList = get<Limits & GoodsFilter, GoodsRecord[]>(
  '/ebapi/store_api/get_product_list',
  list,
)
/** A class of goods or courses, with the classes in it. */
export interface CategoryRecord {
  id: Id
  cate_name: string
  /** Takes the place of `cate_name`. */
  name?: string
  pic?: string
  child?: CategoryRecord[]
  product_count?: Numeric
}
export const getProductCategory = post<Nothing, CategoryRecord[]>(
  '/ebapi/store_api/get_product_category',
  list,
)
export const getRoutineHotSearch = get<Nothing, { title: string }[]>(
  '/ebapi/store_api/get_routine_hot_search',
  list,
)
export const getMemberProduct = get<Nothing, GoodsRecord[]>('/ebapi/public_api/get_member_product', list)
export interface ProductRecord extends GoodsRecord {
  slider_image?: string[]
  /** The sales as they are shown. */
  fsales?: Numeric
  browse?: Numeric
  /** Points that come with it. */
  give_integral?: Numeric
  services?: GoodsService[]
  /** HTML. */
  description?: string
  userCollect?: Flag | boolean
  /** What somebody earns who sells it. */
  seller_back?: Numeric
  show_seller?: Flag
}
/** A property that goods differ in, such as their colour, with its values. */
export interface SpecificationGroup {
  attr_name: string
  attr_value: { attr: string }[]
}
/** The goods with one value of each group. */
export interface Sku {
  /** What it is called. */
  suk?: string
  price?: Numeric
  old_price?: Numeric
  member_price?: Numeric
  stock?: Numeric
  image?: string
  /** Orders name it by this. */
  unique: string
  /** What somebody earns who sells it. */
  strip_num?: Numeric
}
/** What can be chosen of goods. */
export interface Specifications {
  productAttr?: SpecificationGroup[]
  /** Found by their values, joined with commas; an empty list when there are none. */
  productValue?: Record<string, Sku> | []
}
export interface ProductDetails extends Specifications {
  storeInfo?: ProductRecord
  /** One review, and how many there are. */
  reply?: ReviewRecord
  replyCount?: Numeric
  /** Good ones, in percent. */
  replyChance?: Numeric
}
export const getDetails = get<{ id: Id }, ProductDetails>('/ebapi/store_api/details', { empty: {} })
export const collectProduct = change<{ productId: Id }>('/ebapi/store_api/collect_product', { yes: 'code' })
export const uncollectProduct = change<{ productId: Id }>('/ebapi/store_api/uncollect_product', {
  yes: 'code',
})
/** A coupon that the shop hands out. */
export interface CouponRecord {
  id: Id
  title?: string
  /** Amounts may hold commas. */
  coupon_price?: Numeric
  use_min_price?: Numeric
  add_time?: string
  end_time?: string
  /** The member has taken it. */
  is_use?: Flag | boolean
  /** The text on the button once the member has taken it. */
  use_title?: string
}
export const getIssueCouponList = get<Limits, CouponRecord[]>(
  '/ebapi/coupons_api/get_issue_coupon_list',
  list,
)
export const userGetCoupon = send<{ couponId: Id }>('/ebapi/coupons_api/user_get_coupon', { yes: 'code' })
/** A coupon that the member has taken. */
export interface OwnCoupon extends CouponRecord {
  coupon_title?: string
  /** 0 not used, 1 used, 2 expired. */
  status: Numeric
  /** Seconds. */
  use_time?: Numeric
}
export const getUseCoupons = get<Nothing, OwnCoupon[]>('/ebapi/coupons_api/get_use_coupons', list)
/** Coupons that may be used for an order of so many yuan. */
export const getUseCouponOrder = get<{ totalPrice: Numeric }, OwnCoupon[]>(
  '/ebapi/coupons_api/get_use_coupon_order',
  list,
)
/** Goods as they are put into the cart, or bought at once. */
interface OrderLine {
  productId: Id
  cartNum: number
  /** The chosen specification. */
  uniqueId?: string
}
export const setCart = once<OrderLine & { type: 'product' }>('/ebapi/auth_api/set_cart', { yes: 'code' })
/** Group buying, flash sales and bargains have prices of their own; an id of 0 means that it is none. */
export const nowBuy = post<
  OrderLine & { combinationId?: Id; pinkId?: Id; secKillId?: Id; bargainId?: Id },
  { cartId: Id }
>('/ebapi/auth_api/now_buy', {
  yes: 'code',
  does: true,
  defaults: { combinationId: 0, secKillId: 0, bargainId: 0 },
})
// What members have
/** Goods that the member has collected; with `is_zg` it is a column of the school. */
export interface CollectedProduct {
  pid: Id
  image?: string
  store_name: string
  price: Numeric
  is_zg?: Flag
}
export const getUserCollectProduct = get<Limits, CollectedProduct[]>(
  '/ebapi/store_api/get_user_collect_product',
  okList,
)
/** `productId`: one id, or several joined with commas. */
export const collectDelete = send<{ productId: Id }>('/ebapi/store_api/collectDelete', { yes: 'code' })
export const getCartList = post<Nothing, { valid?: CartLine[] }>('/ebapi/auth_api/get_cart_list', {
  empty: {},
})
export const changeCartNum = send<{ cartId: Id; cartNum: number }>('/ebapi/auth_api/change_cart_num', {
  yes: 'code',
  method: 'GET',
})
/** `ids`: one, or several joined with commas. */
export const removeCart = send<{ ids: Id }>('/ebapi/auth_api/remove_cart', { yes: 'code' })
/** Goods that the member has looked at. */
export interface GoodsView {
  id: Id
  product_id: Id
  /** Seconds. */
  add_time: Numeric
  /** Without a name they are no longer sold. */
  store_data?: Omit<GoodsRecord, 'id'>
}
/** Ten at a time; `count` tells how many there are. */
export const getViewList = get<{ page?: number }, GoodsView[]>('/ebapi/store_api/getViewList', okList)
/** `views`: one id, or several joined with commas. */
export const viewDelete = send<{ views: Id }>('/ebapi/store_api/ViewDelete', { yes: 'code' })
/** Goods that the shop recommends; `type` names one of its lists. */
export const getIndexGroomList = get<{ type: Id }, { list?: GoodsRecord[] }>(
  '/ebapi/public_api/get_index_groom_list',
  { empty: {} },
)
/** Orders by what is to be done about them. */
export type OrderCounts = Partial<
  Record<'non_payment' | 'need_send_order' | 'wait_order' | 'need_evaluate_order' | 'refund_order', Numeric>
>
export const getUserOrderNum = get<Nothing, OrderCounts>('/ebapi/user_api/get_user_order_num', { empty: {} })
/** School columns to share: 1 bought, 2 collected. */
export const sendThreadKnowledge = post<{ type: 1 | 2 }, GoodsRecord[]>(
  '/ebapi/column_api/send_thread_knowledge',
  list,
)
export const getOrder = post<{ uni: Id }, OrderRecord>('/ebapi/user_api/get_order')
/** By state: 0 unpaid, 1 to be sent, 2 on its way, 3 to be reviewed, 4 done, "-3" refunds. */
export const getUserOrderList = get<Limits & { type?: Numeric }, OrderRecord[]>(
  '/ebapi/user_api/get_user_order_list',
  list,
)
/** Confirms that an order has arrived, for the school's orders, too. */
export const userTakeOrder = send<{ uni: Id }>('/ebapi/user_api/user_take_order', {
  yes: 'code',
  method: 'GET',
})
/** Any other text is a refusal, whatever the code says. */
export const isCancelled = ({ code, msg }: Envelope) => Number(code) === 200 && msg === '取消订单成功'
export const cancelOrder = send<{ order_id: Id }>('/ebapi/auth_api/cancel_order', {
  method: 'GET',
  yes: isCancelled,
})
/** Puts what was ordered back into the cart; tells the new lines' ids, joined with commas. */
export const orderDetails = get<{ uni: Id }, string>('/ebapi/auth_api/order_details', {
  yes: 'code',
  isText: true,
})
/** Asks whether an order can still be paid. The number 0: it was closed, since nobody paid in time. */
export const timeOut = get<{ uni: Id }, Numeric>('/ebapi/auth_api/time_out', { isText: true })
interface CourierAnswer {
  Success?: boolean
  /** The oldest first. */
  Traces?: { AcceptTime: string; AcceptStation: string }[]
}
type Parcel = { ShipperCode: string; order_sn: string }
/** The school sends what it sells with the mall. */
export const courierCalls = {
  mall: get<Parcel, CourierAnswer>('/ebapi/auth_api/getMessage', { empty: {} }),
  points: get<Parcel, CourierAnswer>('/shopapi/auth_api/getMessage', { empty: {} }),
}
export const getRefundReason = get<Nothing, string[]>('/ebapi/public_api/get_refund_reason', list)
export const applyOrderRefund = send<{
  uni: Id
  text?: string
  refund_reason_wap_explain: string
  /** Paths joined with commas. */
  refund_reason_wap_img: string
}>('/ebapi/auth_api/apply_order_refund', { yes: 'code' })
export const billForMallOrder = get<{ uni: Id; paytype: string }, AppBill>('/ebapi/auth_api/pay_order_new', {
  yes: 'code',
  empty: {},
})
/** What is about to be ordered, with its price. */
export interface OrderDraft {
  /** Sent back, enciphered, with the order: the same key gives the same order. */
  orderKey: string
  cartInfo?: (Pick<OrderedLine, 'cart_num'> & {
    id: Id
    truePrice?: Numeric
    /** How many are left. */
    trueStock?: Numeric
    /** Its price plan stands alone on some sites, in a list on others. */
    productInfo: OrderedLine['productInfo'] & { price_project?: PricePlan }
  })[]
  priceGroup?: { totalPrice?: Numeric; vipPrice?: Numeric; storePostage?: Numeric }
}
export const confirmOrder = post<{ cartId: string }, OrderDraft>('/ebapi/auth_api/confirm_order')
/** Money that points may take off. */
interface PointsOffer {
  cash?: Numeric
  score?: Numeric
  score_on?: Numeric
  score_buy_name?: string
}
export const pointsOffer = get<{ cart_id: string }, PointsOffer>('/ebapi/public_api/get_user_score', {
  empty: {},
})
interface MadeOrder {
  result: { orderId?: string; midkey?: string }
}
/**
 * An answer with a `result` says that the order is made, whatever its `msg` is. The same `midkey` gives the same order
 * again, so that a lost answer can be asked for a second time.
 */
export const createOrderNew = post<
  {
    midkey: string
    addressId?: Id
    couponId: Id
    mark: string
    useIntegral: 0
    is_zg: 0
    score_num: number
    combinationId?: Id
    pinkId?: Id
    seckill_id?: Id
  },
  MadeOrder
>('/ebapi/auth_api/create_order_new', {
  does: true,
  yes: brings('result'),
})
