import { get, type Nothing, send } from './call'
import type { Numeric } from './records'
import { type Envelope, type Flag, type Id, isOn } from './reply'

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
/** Pays from what the member has here. `password`: enciphered. `flag`: the kind of points. */
export const payOrderTwo = send<{ order_id: Id; paytype: string; password?: string; flag?: string }>(
  '/payapi/Index/pay_order',
  { method: 'GET', yes: isPaid },
)
/** For a forum, in points. */
export const payOrderThree = send<{ order_id: Id; paytype: string; flag?: string }>(
  '/payapi/index/pay_order',
  { yes: isPaid },
)
/** What a payment app takes: a text for Alipay, a record for WeChat. Orders of some kinds have it in the second place. */
export interface AppBill {
  data?: { order_info?: string; appConfig?: object }
  result?: { appConfig?: object }
}
export const billForApp = get<{ order_id: Id; paytype: string; body?: string }, AppBill>(
  '/payapi/index/pay_order',
  { yes: 'code' },
)
/** Whether a payment has arrived. */
export const queryOrder = get<{ order_id: Id }, { trade_state?: string }>('/payapi/index/queryOrder', {
  yes: 'not-error',
})
export const cancelPay = send<{ orderId: Id }>('/payapi/index/cancelPay')

const hasWallet = ({ msg, data }: Envelope) =>
  msg === 'ok' && !(data && typeof data === 'object' && 'error_code' in data)
/** Phones with iOS have tokens of their own. Refuses with `error_code` "no_password" until there is a payment password. */
export const getMyWallet = get<
  Nothing,
  {
    enable_money?: Numeric
    token_ios?: Numeric
    token_other?: Numeric
    /** 0: not in use yet. */
    status?: Flag
  }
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
