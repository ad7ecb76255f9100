import { get, type Limits, list, post, send } from './call'
import type { Numeric, ReviewRecord } from './records'
import type { Id } from './reply'
import type { OrderedLine } from './shopRecords'

interface ReviewCounts {
  sum_count?: Numeric
  good_count?: Numeric
  in_count?: Numeric
  poor_count?: Numeric
}

/** Something bought that can be reviewed. */
export interface ReviewedLine {
  cart_info: Pick<OrderedLine, 'cart_num' | 'productInfo'>
}

interface Review {
  /** Names the line of the order. */
  unique: string
  /** "1" to "5". */
  product_score: string
  service_score: string
  /** Paths joined with commas. */
  pics: string
  comment: string
}

/** Some sites send reviews without an id. */
const complete = (reviews: ReviewRecord[]) =>
  reviews.map(review => ({ ...review, id: review.id ?? JSON.stringify(review) }))

type Wanted = Limits & {
  productId: Id
  /** 0 all, 1 good, 2 medium, 3 poor. */
  type: number
}

/** The mall's reviews and the school's lie in different places. */
export const reviewCalls = {
  mall: {
    line: get<{ unique: string }, ReviewedLine>('/ebapi/store_api/get_order_product'),
    write: send<Review>('/ebapi/user_api/user_comment_product', { yes: 'code' }),
    counts: get<{ productId: Id }, ReviewCounts>('/ebapi/store_api/product_reply_count', { empty: {} }),
    all: post<Wanted, ReviewRecord[]>('/ebapi/store_api/product_reply_list', { ...list, complete }),
  },
  school: {
    line: get<{ unique: string }, ReviewedLine>('/columnapi/store_api/get_order_product'),
    write: send<Review>('/columnapi/user_api/user_comment_product', { yes: 'code' }),
    counts: get<{ productId: Id }, ReviewCounts>('/columnapi/store_api/product_reply_count_zg', {
      empty: {},
    }),
    all: post<Wanted, ReviewRecord[]>('/columnapi/store_api/product_reply_list_zg', { ...list, complete }),
  },
}
