import { aesEncrypt } from '@/api/cipher'
import type { Numeric } from '@/api/records'
import type { Flag, Id } from '@/api/reply'
import { toAddress } from '@/kit/address'
import { push, redirect } from '@/kit/navigation'

/** What is bought. The number 1 stands for a box and for a reading of one's luck. */
export type OrderKind =
  'shop' | 'book' | 'points' | 'member' | 'token' | 'event' | 'forum' | 'question' | 'question_look' | 1

/**
 * An order that the back end has made, as the pay page takes it over. The numbers are the back end's; pages of the site
 * outside this app write such records, too.
 */
export interface OrderObject {
  orderId: Id
  /** What WeChat knows the order by, where that differs. */
  midKey?: Id
  type?: OrderKind
  /** Allowed methods: 1 any, 2 no balance, 3 tokens, 4 money, 5 payment apps. */
  isType: 1 | 2 | 3 | 4 | 5
  /** The title on the pay page. */
  storeName?: string
  /** For the kinds "shop", "book" and "points" the pay page asks the back end instead. */
  totalPrice?: Numeric
  /**
   * Where the member gets back to: 1 points mall, 2 columns, 4 activity, 9 wallet or membership, 10 forum, 12 question,
   * 13 answers that were paid for, 20 box, 21 luck. `afterPayment` has the addresses.
   */
  toPage?: 1 | 2 | 4 | 9 | 10 | 12 | 13 | 20 | 21
  /** "orderList": the order can be found again, so nothing is asked when the member leaves. */
  source?: 'createOrder' | 'orderList'
  /** Of the forum, or of the post whose answers are paid for. */
  fid?: Id
  /** Of the points goods or of the activity. */
  id?: Id
  /** The column and its kind. */
  productId?: Id
  opentype?: string
  boxId?: Id
  /** Told on the page that comes after the payment. */
  successTip?: string
  /** Points that an activity costs beside the money: spent for a discount, or part of the price. */
  canIntegral?: Numeric
  scoreName?: string
  pointsNum?: Numeric
  pointsName?: string
  /** Both of the activity's price plan; 1 and 2: the fee is in tokens. */
  isCash?: Flag
  cashType?: Numeric
  /** Names what is bought, so that nobody pays twice for it: `orderOnce` gives it. */
  buys?: string
  questionId?: Id
  /** What was written for it, by its name in `useKeptWriting`: it goes once the order is paid. */
  writing?: string
}

/**
 * Hands an order to the pay page, over the page that sells it or, with `replace`, in its place. Enciphered, since the
 * address of a page stays in the phone's history.
 */
export const openPay = (order: OrderObject, { replace = false } = {}) =>
  (replace ? redirect : push)(
    toAddress('/packageB/pay/pay', {
      tokenKey: aesEncrypt(JSON.stringify({ midKey: order.orderId, ...order })),
    }),
  )
