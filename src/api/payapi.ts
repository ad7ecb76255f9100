import { get, type Nothing, post } from './call'
import type { Numeric } from './records'
import type { Id } from './reply'

export const getOrderList = (
  page: number,
  limit: number,
  time: string,
  order_type: Numeric,
  status: Numeric,
) => get<object>('/payapi/Index/get_order_list')({ page, limit, time, order_type, status })
export const payOrder = (order_id: Id, paytype: string, receipt_data?: string, type?: string) =>
  post<object>('/payapi/index/pay_order')({ order_id, paytype, receipt_data, type })
export interface PayAnswer {
  info?: string
  /** What a payment app takes; orders of some kinds have it in the second place. */
  data?: { order_info?: string; appConfig?: object }
  result?: { appConfig?: object }
}
/** `password`: enciphered. `flag`: the kind of points. */
export const payOrderTwo = get<
  { order_id: Id; paytype: string; password?: string; flag?: string; body?: string },
  PayAnswer
>('/payapi/Index/pay_order')
/** For points. Refused with `msg` "fail". */
export const payOrderThree = post<{ order_id: Id; paytype: string; flag?: string }, { info?: string }>(
  '/payapi/index/pay_order',
)
/** Phones with iOS have tokens of their own. Refuses with `error_code` "no_password" until there is a payment password. */
export const getMyWallet = get<
  Nothing,
  { enable_money?: Numeric; token_ios?: Numeric; token_other?: Numeric; error_code?: string }
>('/payapi/Index/get_my_wallet')
export const getRechargeMeal = get('/payapi/index/get_recharge_meal')
export const rechargeToken = post<{ id: Id }>('/payapi/index/recharge_token')
export const withdrawToWallet = post<{ amount: Numeric }>('/payapi/index/withdraw_to_wallet')
export const getPaymentAgreement = get<{ id: Id }, { content: string }>('/payapi/index/get_payment_agreement')
export const getPaymentAgreementTwo = post<{ id: Id }, { content: string }>(
  '/payapi/index/get_payment_agreement',
)
