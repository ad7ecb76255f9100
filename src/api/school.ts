import { change, get, type Limits, list, type Nothing, post, send } from './call'
import { type CategoryRecord, type CouponRecord, isCancelled, type OwnCoupon } from './mall'
import type { Numeric, ReviewRecord } from './records'
import { brings, type Flag, type Id, isOn } from './reply'
import type { CourseRecord, Lesson, OrderRecord } from './shopRecords'
import { isInTokens } from '@/api/money'
import { isIos } from '@/kit/device'

/** `is_column`: "0" columns, "1" single items. */
export const getCollectList = post<{ is_column: '0' | '1' }, { product?: CourseRecord }[]>(
  '/columnapi/column_api/get_collect_list',
  list,
)
export const uncollectCourse = send<{ id: Id }>('/columnapi/column_api/delCollect')
export const getTypeColumn = post<Nothing, CategoryRecord[]>('/columnapi/column_api/get_type_column', list)
/**
 * An order with its price as it is on this phone. It is in money or in the site's tokens, as the first line says; on an
 * iPhone always in tokens, unless the order was paid with money elsewhere.
 */
function pricedHere(order: OrderRecord): OrderRecord {
  const cash_type = order.cartInfo?.[0]?.productInfo.cash_type ?? order.cash_type
  if (!isIos || (isOn(order.paid) && !isInTokens({ cash_type }))) return { ...order, cash_type }
  const cartInfo = order.cartInfo?.map(line => {
    const { attrInfo, ios_price, price } = line.productInfo
    const productInfo = {
      ...line.productInfo,
      cash_type: 2,
      price: ios_price ?? price,
      attrInfo: attrInfo && { ...attrInfo, price: attrInfo.ios_price ?? attrInfo.price },
    }
    return { ...line, truePrice: ios_price ?? line.truePrice, productInfo }
  })
  return { ...order, cash_type: 2, cartInfo }
}
export const getColumnOrder = post<{ uni: Id }, OrderRecord>('/columnapi/user_api/get_order', {
  complete: pricedHere,
})
export const getColumnOrderList = get<Limits & { type?: Numeric }, OrderRecord[]>(
  '/columnapi/user_api/get_user_order_list_zg',
  { empty: [], complete: orders => orders.map(pricedHere) },
)
export const cancelColumnOrder = send<{ order_id: Id }>('/columnapi/auth_api/cancel_order', {
  method: 'GET',
  yes: isCancelled,
})
/** Settles an order that costs nothing. */
export const payFreeColumns = send<{ uni: Id }>('/columnapi/auth_api/pay_order_new', {
  yes: 'code',
  method: 'GET',
  always: { paytype: 'zero' },
})
export const getCourseCoupons = get<Limits, CouponRecord[]>(
  '/columnapi/coupons_api/get_issue_coupon_list',
  list,
)
export const takeCourseCoupon = send<{ couponId: Id }>('/columnapi/coupons_api/user_get_coupon', {
  yes: 'code',
})
export const getOwnCourseCoupons = get<Nothing, OwnCoupon[]>('/columnapi/coupons_api/get_use_coupons', list)
export const getUserCouponOrder = get<{ totalPrice: Numeric }, OwnCoupon[]>(
  '/columnapi/coupons_api/get_user_coupon_order',
  list,
)
export const schoolClasses = post<Nothing, { id: Id; name: string; type: Numeric; num?: Numeric }[]>(
  '/columnapi/Column_Api/index',
  list,
)
export const getClassList = post<{ id: Id; page: number; row: number }, { list: CourseRecord[] }>(
  '/columnapi/column_api/get_class_list',
  { empty: { list: [] } },
)
/** `type`: 0 all, else the kind of course and 1; `category_id` 0: all of them. */
export const searchCourses = post<
  { keyword: string; type: number; order: string; category_id: Id; page: number },
  CourseRecord[]
>('/columnapi/column_api/search', list)
/** A column with its lessons, by the order that they came out in. */
export const getColumnList = post<{ id: Id; order?: string }, CourseRecord>(
  '/columnapi/column_api/get_column_list',
  { defaults: { order: 'sort asc,create_time asc' } },
)
/** What its lessons look like and how many have opened them. */
export const getCatalogue = post<{ gid: Id }, Lesson[]>('/ebapi/column_api/get_column_catalog', list)
/** A single item; `info` says when the id isn't one's. */
export const getCourseItem = post<{ id: Id }, CourseRecord>('/columnapi/column_api/get_product')
export const buyFree = send<{ id: Id }>('/columnapi/column_api/buy_free')
export const collectCourse = change<{ id: Id; is_column: Numeric }>('/columnapi/column_api/doCollect')
/** A place in the cart for one course, to be ordered at once. */
export const nowBuyCourse = post<
  { combinationId: 0; secKillId: 0; bargainId: 0; cartNum: 1; productId: Id },
  { cartId: Id }
>('/columnapi/auth_api/now_buy_zg', { does: true })
/** What a lesson, or a single item, consists of. */
export interface LessonContent {
  /** Empty when only its column knows it. */
  name: string
  /** HTML: the article itself, or what is to be heard and seen. */
  content?: string
  /** Where a recording lies: a path below the back end, or a whole address. */
  info?: string
  media_url?: string
  img?: string
  image?: string
  video_cover?: string | { cover_cos_url?: string }
  /** 1 article, 2 audio, 3 video. */
  type?: Numeric
  is_read?: Flag
  author?: { avatar?: string; nickname?: string; signature?: string }
}
/** Without `pid` a single item. */
export const productInfo = post<{ id: Id; pid?: Id }, LessonContent>('/columnapi/column_api/productInfo', {
  complete: lesson => ({ ...lesson, name: lesson.name ?? '' }),
})
export interface TalkEntry extends Omit<ReviewRecord, 'uid' | 'product_score' | 'pics' | 'shop_reply'> {
  uid?: Id
  is_red?: Flag
  /** The reader likes it; `is_zan` says how many do. */
  zan?: Flag
  is_zan?: Numeric
}
export const lessonTalk = post<{ tid: Id; page: number; size: number }, TalkEntry[]>(
  '/columnapi/column_api/product_reply_list',
  { ...list, request: { silentLogin: true } },
)
export const likeTalk = change<{ pid: Id }>('/columnapi/column_api/zan', { yes: 'code' })
export const talkAboutLesson = send<{ product_id: Id; tid: Id; comment: string }>(
  '/columnapi/column_api/user_comment_product',
)
/** Lines of the school's cart, about to become an order. */
export interface CourseDraft {
  cartInfo?: {
    id?: Id
    truePrice: Numeric
    productInfo: CourseRecord & { storeName?: string; is_column?: Flag; attrInfo?: { suk?: string } }
  }[]
  priceGroup?: { vipPrice?: Numeric }
  orderKey: string
}
export const cacheOrder = post<{ cartId: string }, CourseDraft>('/columnapi/auth_api/cacheorder', {
  // On an iPhone all courses are sold for the site's tokens.
  complete(draft) {
    if (isIos) for (const { productInfo } of draft.cartInfo ?? []) productInfo.cash_type = 2
    return draft
  },
})
export const createCourseOrder = post<
  { midkey: string; addressId: 0; couponId: Id; mark: ''; useIntegral: 0; is_zg: 1 },
  { result: { orderId: Id; midkey?: Id } }
>('/columnapi/auth_api/create_zg_order', { yes: brings('result'), does: true })
/** Has the back end deliver courses that cost nothing. */
export const deliverCourses = send<{ id: Id }>('/columnapi/column_api/fahuo')
/** A course on the shelf, which is the school's cart. */
export interface ShelfItem extends CourseRecord {
  cart_id: Id
  store_info?: string
  test_avatar?: string
  test_nickname?: string
  test_signature?: string
  /** The number of the latest lesson. */
  num_q?: Numeric
  /** Seconds. */
  add_time?: Numeric
}
export const getShelf = post<{ is_pay: '0' | '1'; size: number }, ShelfItem[]>(
  '/ebapi/column_api/get_cart_list',
  {
    ...list,
    complete: items =>
      isIos ? items.map(item => ({ ...item, cash_type: 2, price: item.ios_price ?? item.price })) : items,
  },
)
/** How many courses lie on the shelf. */
export const countShelf = post<Nothing, Numeric>('/ebapi/column_api/get_book_count', {
  isText: true,
  empty: 0,
})
export const putOnShelf = send<{ productId: Id; cartNum: 1; type: 'is_zg' }>('/ebapi/auth_api/set_cart', {
  yes: 'code',
})
export const takeOffShelf = send<{ uid: Id; productId: Id }>('/ebapi/column_api/zg_remove_one_cart', {
  yes: 'code',
})
export const clearShelf = send<{ uid: Id; ids: string; productIds: string }>(
  '/ebapi/column_api/zg_remove_cart',
  { yes: 'code' },
)
/** A course that members who sell for the site are told of. */
interface RecommendedCourse {
  id: Id
  image?: string
  store_name: string
  test_nickname?: string
  num_q?: Numeric
  price: Numeric
  income: Numeric
}
export const recommendedCourses = post<
  { size: number; page: number; order: string; sorts: string; select: string },
  RecommendedCourse[]
>('/ebapi/column_api/recommendProductList', list)
