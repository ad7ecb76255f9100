import { get, type Limits, list, type Nothing, once, order, send } from './call'
import type { Numeric } from './records'
import { either, type Envelope, fieldOf, type Flag, hasStatus, type Id, newPasswordLost } from './reply'
import type { BillRecord } from './shopRecords'

/** `time`: "2024-3". `order_type`: the kind of bill, 5 withdrawals, which have a `status`. */
export const getOrderList = get<
  Limits & { time: string; order_type: Numeric; status?: Numeric },
  BillRecord[]
>('/payapi/Index/get_order_list', list)
interface BillDetail {
  amount?: string
  amount_type?: Flag
  info?: string
  /** Seconds. */
  pay_time?: Numeric
  create_time?: Numeric
  pay_type?: string
  order_id: string
  /** The payment's number at the payment app. */
  call_back_order_id?: string
  /** Of a withdrawal: 0 under review, 2 passed, -1 refused, 1 paid out. */
  status?: Numeric
  /** What has become of a withdrawal, the oldest first. */
  order_change?: { info: string; create_time: Numeric; desc?: string }[]
}
export const getOrderDetail = get<{ order_id: Id }, BillDetail>('/payapi/Index/get_order_detail')
/** A `status` counts more than what the envelope says. */
const isPaid = (said: Envelope, agrees = said.msg === 'ok') =>
  fieldOf(said, 'status') === undefined ? agrees : hasStatus(said)
/** Sends the receipt of the phone's store, which has taken the money for an order. */
export const sendReceipt = send<{ order_id: Id; paytype: string; receipt_data: string; type: string }>(
  '/payapi/index/pay_order',
  { yes: isPaid },
)
/** Pays with money, tokens or points that the member has here. `password`: enciphered. `flag`: the kind of points. */
export const payFromBalance = send<{ order_id: Id; paytype: string; password?: string; flag?: string }>(
  '/payapi/Index/pay_order',
  { method: 'GET', yes: isPaid },
)
export const payForumInPoints = send<{ order_id: Id; paytype: string; flag?: string }>(
  '/payapi/index/pay_order',
  // Only "fail" refuses, whatever else it says: whoever took a yes for a no would pay twice.
  { yes: said => isPaid(said, either(said) && said.msg !== 'fail') },
)
/** What a payment app takes: a text for Alipay, a record for WeChat. Orders of some kinds have it in the second place. */
export interface AppBill {
  data?: { order_info?: string; appConfig?: object }
  result?: { appConfig?: object }
}
export const billForApp = get<{ order_id: Id; paytype: string; body?: string }, AppBill>(
  '/payapi/index/pay_order',
  { empty: {} },
)
/** Whether a payment has arrived. */
export const queryOrder = get<{ order_id: Id }, { trade_state?: string }>('/payapi/index/queryOrder', {
  empty: {},
})
/** The same for guests. Some sites tell only members: that sends nobody to the login page. */
export const queryGuestOrder = get<{ order_id: Id }, { trade_state?: string }>('/payapi/index/queryOrder', {
  empty: {},
  request: { silentLogin: true },
})
export const cancelPay = send<{ orderId: Id }>('/payapi/index/cancelPay')
/** What is missing before the wallet can be used: "no_phone", "no_password". */
export const walletLacks = (said: Envelope) => fieldOf(said, 'error_code')
const hasWallet = (said: Envelope) => either(said) && !walletLacks(said)
/** Phones with iOS have tokens of their own. Refused until there is a payment password. */
export const getMyWallet = get<
  Nothing,
  {
    enable_money?: Numeric
    token_ios?: Numeric
    token_other?: Numeric
    /** Money on its way out. */
    disable_money?: Numeric
    /** 0: not in use yet. */
    status?: Flag
  }
>('/payapi/Index/get_my_wallet', { yes: hasWallet, empty: {} })
export interface RechargePlan {
  id: Id
  token_num: Numeric
  money: Numeric
  money_ios?: Numeric
  /** What Apple's store sells it as; empty when it doesn't. */
  project_id?: string
}
interface RechargeOffer {
  money?: { token_ios?: Numeric; token_other?: Numeric }[]
  recharge_remark?: { name?: string; content?: string }
  meal?: RechargePlan[]
}
export const getRechargeMeal = get<Nothing, RechargeOffer>('/payapi/index/get_recharge_meal', {
  yes: 'ok',
  empty: {},
})
export const rechargeToken = order<{ id: Id }, { order_id: Id }>('/payapi/index/recharge_token', {
  yes: hasStatus,
})
export const withdrawToWallet = once<{ amount: Numeric }>('/payapi/index/withdraw_to_wallet', {
  yes: hasStatus,
})
export const getPaymentAgreement = get<{ id: Id }, { name?: string; content?: string }>(
  '/payapi/index/get_payment_agreement',
  { empty: {} },
)
export const setPassword = send<{ password1: string; password2: string }>('/payapi/Index/set_password', {
  yes: hasStatus,
})
export const checkPassword = get<{ password: string }, { status: Flag }>('/payapi/index/check_password', {
  yes: hasStatus,
})
export const forgetPayPassword = send<{ password: string; verify: string }>('/payapi/Index/forget_password', {
  method: 'GET',
  yes: hasStatus,
  lost: newPasswordLost,
})
/** `code`: the picture that WeChat pays to. */
export const withdraw = once<{
  type: 'wechat' | 'apliay'
  account: string
  name: string
  code?: string
  amount: string
  password: string
}>('/payapi/Index/withdraw', { method: 'GET', yes: hasStatus })
