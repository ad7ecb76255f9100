import type { GoodsRecord, Named, Numeric, PricePlan } from './records'
import type { Flag, Id } from './reply'

// What is sold, beside the mall's goods

/** Goods of the points mall. */
export interface PointsGoodsRecord {
  id: Id
  store_name: string
  image?: string
  image_150?: string
  image_350?: string
  slider_image?: string[]
  sales: Numeric
  /** Is added to `sales`. */
  ficti: Numeric
  /** How many one member may have; 0: as many as they like. */
  limit_num: Numeric
  stock: Numeric
  /** 1: a code, nothing that is sent. */
  is_virtual: Flag
  /** Yuan. */
  postage: Numeric
  store_info?: string
  /** HTML. */
  description?: string
  price_project: { item: PricePlan[] }
}

/** A course on its own page: a column with its lessons, or a single item. */
export interface CourseRecord extends GoodsRecord {
  author?: { avatar?: string; nickname?: string; summary?: string }
  /** HTML. */
  introduction?: string
  images?: string[]
  /** In tokens. */
  ios_price?: string
  /** The member has it; the list of collected courses says it in another field. */
  is_set?: Flag
  is_buy?: Flag
  is_book_shelf?: Flag | boolean
  is_collect?: Flag | boolean
  create_time?: string
  read_count?: Numeric
  /** Lessons. */
  product_count?: Numeric
  seller_back?: Numeric
  /** Points that come with it. */
  score_name?: string
  score?: Numeric
  list?: Lesson[]
}

/** A lesson of a column. */
export interface Lesson extends Named {
  /** 1 article, 2 audio, 3 video. */
  type: Numeric
  create_time: string
  /** May be read before the column is bought; which of the two is sent depends on the call. */
  is_trial?: Flag
  is_read?: Flag
  img?: string
  browse_num?: Numeric
}

// What is ordered

/** The state of an order. What can be done with it depends on `_type`. */
interface OrderStatus {
  /** 0 unpaid, 1 paid, 2 sent, 3 to be reviewed, 4 done, -1 refund asked for, -2 refunded. */
  _type: number
  _title: string
  _msg?: string
  /** How it was paid. */
  _payType?: string
}

export interface OrderedLine {
  /** Names the line where it is reviewed. */
  unique: string
  cart_num: Numeric
  truePrice: Numeric
  is_reply: Flag
  productInfo: GoodsRecord & {
    /** The chosen values. */
    attrInfo?: { suk: string; price: Numeric; ios_price?: Numeric }
    ios_price?: string
    /** Of the school: 1 a column, 0 a single item. */
    is_column?: Flag
  }
}

/** An order of any shop; the points mall has `product_info` and the points in place of `cartInfo`. */
export interface OrderRecord {
  order_id: string
  _status: OrderStatus
  status: Numeric
  status_pic?: string
  paid: Flag
  pay_price: Numeric
  total_price: Numeric
  pay_postage: Numeric
  coupon_price: Numeric
  /** What points took off, in yuan; the two names are the same sum. */
  score_num_pay: Numeric
  deduction_price: Numeric
  /** 1: yuan, anything else the site's tokens. */
  cash_type: Numeric
  total_num: Numeric
  cartInfo: OrderedLine[]
  _add_time: string
  add_time_y: string
  add_time_h: string
  /** Seconds that are left. */
  out_time: Numeric
  receiving_time: number
  real_name?: string
  user_phone?: string
  user_address?: string
  /** 1: no courier brings it. */
  no_delivery: Flag
  delivery_name?: string
  delivery_id?: string
  ShipperCode?: string
  order_sn?: string
  /** Group buying, when above 0. */
  combination_id: Numeric
  pink_id: number
  is_pink_success: Flag
  /** A flash sale, when above 0. */
  seckill_id: Numeric
  stop_time: number
}

export interface PointsOrderRecord extends Omit<OrderRecord, 'cartInfo'> {
  product_info: PointsGoodsRecord
  pay_score: Numeric
  pay_cash: Numeric
  pay_type?: string
  /** Names the code of something virtual. */
  shop_code: Id
  _pay_time?: string
}

/** What each shop has on record of an order. */
export interface ShopOrders {
  mall: OrderRecord
  school: OrderRecord
  points: PointsOrderRecord
}

// What a member has

export interface CartLine {
  id: number
  cart_num: Numeric
  truePrice: Numeric
  trueStock: Numeric
  /** The most that one member may buy; 0: no limit. */
  cart_limit: Numeric
  productInfo: OrderedLine['productInfo']
}

export interface ShippingAddress {
  id: Id
  real_name: string
  phone: string
  province?: string
  city?: string
  district?: string
  detail: string
  is_default: Flag
}

/** A line of the wallet's bills. */
export interface BillRecord {
  unique: string
  order_type: Numeric
  info?: string
  amount: string
  /** 1: money came in. */
  amount_type: Flag
  pay_time: string
  create_time: string
}
