import { get, type Nothing, post, send } from './call'
import type { Numeric } from './records'
import { type Envelope, type Id, isOn } from './reply'

export const getOrderList = (
  page: number,
  limit: number,
  time: string,
  order_type: Numeric,
  status: Numeric,
) =>
  get<object>('/payapi/Index/get_order_list', { yes: 'not-error' })({ page, limit, time, order_type, status })
export const payOrder = (order_id: Id, paytype: string, receipt_data?: string, type?: string) =>
  send<object>('/payapi/index/pay_order', { yes: isPaid })({ order_id, paytype, receipt_data, type })
/** A `status` of its own counts more than what the envelope says. */
const isPaid = ({ code, msg, data }: Envelope) => {
  const says = msg === 'ok' || (Number(code) === 200 && msg !== 'fail')
  return says && !(data && typeof data === 'object' && 'status' in data && !isOn(data.status))
}
export interface PayAnswer {
  info?: string
  /** What a payment app takes; orders of some kinds have it in the second place. */
  data?: { order_info?: string; appConfig?: object }
  result?: { appConfig?: object }
}
/** `password`: enciphered. `flag`: the kind of points. */
export const payOrderTwo = send<
  { order_id: Id; paytype: string; password?: string; flag?: string; body?: string },
  PayAnswer
>('/payapi/Index/pay_order', { method: 'GET', yes: isPaid })
/** For points. Refused with `msg` "fail". */
export const payOrderThree = send<{ order_id: Id; paytype: string; flag?: string }, { info?: string }>(
  '/payapi/index/pay_order',
  { yes: isPaid },
)
const hasWallet = ({ msg, data }: Envelope) =>
  msg === 'ok' && !(data && typeof data === 'object' && 'error_code' in data)
/** Phones with iOS have tokens of their own. Refuses with `error_code` "no_password" until there is a payment password. */
export const getMyWallet = get<
  Nothing,
  { enable_money?: Numeric; token_ios?: Numeric; token_other?: Numeric }
>('/payapi/Index/get_my_wallet', { yes: hasWallet })
export const getRechargeMeal = get('/payapi/index/get_recharge_meal')
export const rechargeToken = send<{ id: Id }>('/payapi/index/recharge_token', { yes: 'status' })
export const withdrawToWallet = send<{ amount: Numeric }>('/payapi/index/withdraw_to_wallet', {
  yes: 'status',
})
export const getPaymentAgreement = get<{ id: Id }, { content: string }>(
  '/payapi/index/get_payment_agreement',
  { yes: 'not-error' },
)
export const getPaymentAgreementTwo = post<{ id: Id }, { content: string }>(
  '/payapi/index/get_payment_agreement',
  { yes: 'not-error' },
)
