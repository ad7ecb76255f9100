import { aesEncrypt } from '@/api/cipher'
import { payFreeColumns } from '@/api/school'
import { type AppBill, billForApp, payForumInPoints, payFromBalance } from '@/api/payments'
import { infoOf, isLost, isOk, lostReply, type Reply } from '@/api/reply'
import { payWithScore } from '@/api/pointsMall'
import { ask, toast } from '@/kit/dialogs'
import { push } from '@/kit/navigation'
import { payWith } from '@/kit/otherApps'
import { isGuestBuyer } from '@/store/guestBuyer'
import { keptOrders, type Payable } from '@/store/keptOrders'
import { useStore } from '@/store/root'
import { type Method, needsPassword, opensApp, type PayAppMethod } from './methods'
import { factsOf } from './purchases'
import { stateOf } from './readOrder'
import { followPayment, tellPaid, untilPaid } from './untilPaid'

export interface Payment {
  /** "cancelled": a payment app came back without having paid. "unknown": not even the back end could be asked. */
  outcome: 'done' | 'refused' | 'cancelled' | 'unknown'
  /** For the member. */
  info: string
}

/** Longer than any answer takes. Without one the money may be gone all the same. */
const patience = 15_000
const inTime = <Data>(call: Promise<Reply<Data>>): Promise<Reply<Data>> =>
  Promise.race([call, new Promise<Reply<Data>>(resolve => setTimeout(() => resolve(lostReply), patience))])

const unknown: Payment = { outcome: 'unknown', info: '' }
let isPaying = false

/**
 * Pays an order that the back end has made; "score" and "zero" settle those that cost no money. The order is kept until
 * the back end says that it is paid: a payment without an answer, or one that only a payment app has told of, may still
 * arrive, and then another one is refused.
 */
export async function payOrder(
  order: Payable,
  method: Method | 'score' | 'zero',
  password = '',
): Promise<Payment> {
  if (isPaying) return { outcome: 'refused', info: '正在处理另一笔支付，请稍候' }
  isPaying = true
  try {
    // Whose login ends as the payment goes out would never hear how that has ended.
    const mayPay = isGuestBuyer() || (await useStore().checkLogin())
    return mayPay ? await pay(order, method, password) : { outcome: 'refused', info: '' }
  } finally {
    isPaying = false
  }
}

async function pay(order: Payable, method: Method | 'score' | 'zero', password: string): Promise<Payment> {
  const isRetry = !!keptOrders.of(order.orderId)?.payment
  if (!isRetry) keptOrders.keep(order, { payment: 'sent' })
  const payment = opensApp(method)
    ? await payInApp(order, method)
    : told(await inTime(payHere(order, method, password)))
  const { outcome } = payment
  if (outcome === 'unknown') return settle(order)
  if (outcome === 'done') {
    if (opensApp(method)) {
      keptOrders.keep(order, { payment: 'told' })
      void followPayment(order)
    } else tellPaid(order)
  }
  if (outcome !== 'refused') return payment
  if (isRetry) {
    const settled = await settle(order)
    return settled.outcome === 'refused' ? payment : settled
  }
  // Nothing can arrive. Perhaps no money is taken for this order any more, so the next tap makes another one.
  keptOrders.keep(order, { buys: '', payment: undefined })
  return payment
}

/** A member without an account at WeChat is led to where one is bound. */
export async function tellRefusal(reason: string) {
  if (reason !== '该用户没有绑定微信!') return toast(reason)
  if (await ask({ content: '未绑定微信', confirmText: '立即绑定' })) await push('/packageA/adminsafe/index')
}

/** Asks the back end about a payment that ended without an answer. */
export async function settle(order: Payable): Promise<Payment> {
  const state = await stateOf(order)
  if (!state) return unknown
  if (state === 'due') return { outcome: 'refused', info: '订单尚未支付，请重新支付' }
  if (state === 'paid') tellPaid(order)
  else keptOrders.forget(order.orderId)
  return state === 'paid' ? { outcome: 'done', info: '支付成功' } : { outcome: 'refused', info: '订单已关闭' }
}

function told(reply: Reply): Payment {
  if (isLost(reply)) return unknown
  return isOk(reply)
    ? { outcome: 'done', info: infoOf(reply) || '支付成功' }
    : { outcome: 'refused', info: infoOf(reply) || '支付失败' }
}

function payHere(
  { orderId: order_id, purchase, flag }: Payable,
  paytype: Exclude<Method, PayAppMethod> | 'score' | 'zero',
  password: string,
): Promise<Reply> {
  if (paytype === 'score') return payWithScore({ uni: order_id })
  if (paytype === 'zero') return payFreeColumns({ uni: order_id })
  if (paytype === 'integral' && purchase === 'forum') return payForumInPoints({ order_id, paytype, flag })
  const secret = needsPassword(paytype) ? password && aesEncrypt(password) : undefined
  return payFromBalance({ order_id, paytype, password: secret, flag })
}

function billFor({ orderId, midKey = orderId, purchase }: Payable, paytype: PayAppMethod) {
  if (paytype === 'alipay') return billForApp({ order_id: orderId, paytype })
  if (purchase === 'post') return billForApp({ order_id: orderId, paytype, body: '打赏' })
  return factsOf(purchase).weixinBill(midKey)
}

async function payInApp(order: Payable, method: PayAppMethod): Promise<Payment> {
  const reply = await inTime<AppBill>(billFor(order, method))
  // No app has been opened, so nothing is paid.
  if (!isOk(reply)) return { outcome: 'refused', info: infoOf(reply) || '支付失败' }
  const { data, result } = reply.data
  const bill = method === 'alipay' ? data?.order_info : (data ?? result)?.appConfig
  if (!bill) return { outcome: 'refused', info: '支付失败' }
  const outcome = await payWith(method === 'alipay' ? 'alipay' : 'weixin', bill)
  if (outcome === 'done') return { outcome, info: '支付成功' }
  if (outcome !== 'unknown')
    return { outcome: 'cancelled', info: outcome === 'cancelled' ? '已取消支付' : '支付失败' }
  // What the app doesn't tell, its service tells the back end.
  await untilPaid(async () => (await stateOf(order)) === 'paid', 6000)
  return unknown
}
