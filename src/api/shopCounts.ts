import { list, type Nothing, post } from './call'
import type { Numeric } from './records'
import type { Flag, Id } from './reply'
import type { CourseRecord } from './shopRecords'

// Apart from the shops' other calls, because the start of the app needs these.

/** How many goods lie in the cart. */
export const getCartNum = post<Nothing, Numeric>('/ebapi/auth_api/get_cart_num', {
  isText: true,
  empty: 0,
})
/** Courses that the member has bought. */
export const getMyBuy = post<
  { is_column: Flag; order: string; type?: string; keyword?: string },
  { id: Id; product?: CourseRecord }[]
>('/columnapi/column_api/get_my_buy', list)
