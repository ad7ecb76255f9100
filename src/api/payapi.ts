import { get, post } from './call'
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
/** `password`: enciphered. */
export const payOrderTwo = get<{ order_id: Id; paytype: string; password?: string }>(
  '/payapi/Index/pay_order',
)
/** `flag`: the kind of points to pay with. Refused with `msg` "fail". */
export const payOrderThree = post<{ order_id: Id; paytype: string; flag?: string }, { info?: string }>(
  '/payapi/index/pay_order',
)
/** `trade_state` "SUCCESS": paid. */
export const queryOrder = get<{ order_id: Id }, { trade_state?: string }>('/payapi/index/queryOrder')
export const cancelPay = post<{ orderId: Id }>('/payapi/index/cancelPay')
export const successVirtualPayment = post<{ order_id: Id }>('/payapi/index/successVirtualPayment')
export const getRechargeMeal = get('/payapi/index/get_recharge_meal')
export const rechargeToken = post<{ id: Id }>('/payapi/index/recharge_token')
export const withdrawToWallet = post<{ amount: Numeric }>('/payapi/index/withdraw_to_wallet')
export const getPaymentAgreement = get<{ id: Id }, { content: string }>('/payapi/index/get_payment_agreement')
export const getPaymentAgreementTwo = post<{ id: Id }, { content: string }>(
  '/payapi/index/get_payment_agreement',
)
