import { aesEncrypt } from '@/api/cipher'
import { payFreeColumns } from '@/api/school'
import { type AppBill, billForApp, payForumInPoints, payFromBalance } from '@/api/payments'
import { infoOf, isLost, isOk, lostReply, needsLogin, type Reply } from '@/api/reply'
import { payWithScore } from '@/api/pointsMall'
import { ask, toast } from '@/kit/dialogs'
import { wait } from '@/kit/life'
import { push } from '@/kit/navigation'
import { payWith } from '@/kit/otherApps'
import { isGuestBuyer } from '@/store/guestBuyer'
import { keptOrders, type Payable } from '@/store/keptOrders'
import { useStore } from '@/store/root'
import { type Method, needsPassword, opensApp, type PayAppMethod } from './methods'
import { type Payment, payAlone, settle, unknown } from './followPayment'
import { mayPay } from './orderOnce'
import { stateOf, wordsFor } from './orderStates'
import { factsOf } from './purchaseFacts'
import { askState } from './readOrder'
import { tellPaid } from './tellPaid'

/** In ms: how long to wait for an answer. After that the payment may still have worked. */
const patience = 15_000
const inTime = <Data>(call: Promise<Reply<Data>>): Promise<Reply<Data>> =>
  Promise.race([call, new Promise<Reply<Data>>(resolve => setTimeout(() => resolve(lostReply), patience))])

type Way = Method | 'score' | 'zero'

export const alreadyOwned: Payment = { outcome: 'owned', info: '您已拥有，无需重复支付' }

/**
 * Pays an order that the back end has made. "score" and "zero" are for orders that cost only points, or nothing. While
 * an earlier payment may still arrive, no second one is sent.
 */
export const payOrder = (order: Payable, method: Way, password = ''): Promise<Payment> =>
  payAlone(order, async () => {
    // With an expired login nobody would hear how the payment has ended.
    if (!isGuestBuyer() && !(await useStore().checkLogin())) return { outcome: 'refused', info: '' }
    if (stateOf(keptOrders.of(order.orderId)) !== 'due') return settle(order)
    // What nobody wants twice may be paid for by another order, or have been bought on another phone.
    const { owns } = factsOf(order.purchase)
    if (owns && !(await mayPay(order))) return { outcome: 'refused', info: '' }
    const owned = await owns?.(order)
    if (owned && isLost(owned)) return { outcome: 'refused', info: '网络繁忙' }
    if (owned && isOk(owned) && owned.data) return alreadyOwned
    return pay(order, method, password)
  })

async function pay(order: Payable, method: Way, password: string): Promise<Payment> {
  keptOrders.keep(order, { payment: 'sent', method, paidAt: Date.now() })
  const payment = opensApp(method)
    ? await payInApp(order, method)
    : told(await inTime(payHere(order, method, password)))
  const { outcome, isDead } = payment
  const isTold = outcome === 'done' && opensApp(method)
  if (isTold) keptOrders.keep(order, { payment: 'told', paidAt: Date.now() })
  if (isTold || outcome === 'unknown' || (outcome === 'done' && method === 'zero')) {
    const settled = await settleSoon(order)
    // After a payment app the next page goes on waiting with the member.
    return isTold && settled.outcome === 'unknown'
      ? { outcome: 'done', info: wordsFor(keptOrders.of(order.orderId)) }
      : settled
  }
  if (outcome === 'done') tellPaid(order)
  // Without `buys` the next tap makes a new order.
  else keptOrders.keep(order, { payment: undefined, ...(isDead && { buys: [] }) })
  return payment
}

/** Asks how a payment has ended, and once more: the back end may hear of it a moment later. */
async function settleSoon(order: Payable) {
  const payment = await settle(order)
  if (payment.outcome !== 'unknown') return payment
  await wait(1000)
  return settle(order)
}

/** Tells how a payment has ended. A member without a WeChat account can go and bind one. */
export async function tellOutcome(info: string) {
  if (info !== '该用户没有绑定微信!') return toast(info)
  if (await ask({ content: '未绑定微信', confirmText: '立即绑定' })) await push('/packageA/adminsafe/index')
}

function told(reply: Reply): Payment {
  if (isLost(reply)) return unknown
  return isOk(reply)
    ? { outcome: 'done', info: infoOf(reply) || '支付成功' }
    : { outcome: 'refused', info: infoOf(reply) || '支付失败' }
}

function payHere(
  { orderId: order_id, purchase, flag }: Payable,
  paytype: Exclude<Way, PayAppMethod>,
  password: string,
): Promise<Reply> {
  if (paytype === 'score') return payWithScore({ uni: order_id })
  if (paytype === 'zero') return payFreeColumns({ uni: order_id })
  if (paytype === 'integral' && purchase === 'forum') return payForumInPoints({ order_id, paytype, flag })
  if (!needsPassword(paytype)) return payFromBalance({ order_id, paytype, flag })
  return payFromBalance({ order_id, paytype, password: password && aesEncrypt(password) })
}

const billFor = ({ orderId, midKey = orderId, purchase }: Payable, paytype: PayAppMethod) =>
  paytype === 'alipay' ? billForApp({ order_id: orderId, paytype }) : factsOf(purchase).weixinBill(midKey)

async function payInApp(order: Payable, method: PayAppMethod): Promise<Payment> {
  const reply = await inTime<AppBill>(billFor(order, method))
  // The payment app wasn't opened, so nothing is paid.
  if (!isOk(reply))
    return {
      outcome: 'refused',
      info: infoOf(reply) || '支付失败',
      isDead: !isLost(reply) && !needsLogin(reply),
    }
  const { data, result } = reply.data
  const bill = method === 'alipay' ? data?.order_info : (data ?? result)?.appConfig
  if (!bill) return { outcome: 'refused', info: '支付失败', isDead: true }
  const outcome = await payWith(method === 'alipay' ? 'alipay' : 'weixin', bill)
  if (outcome === 'done') return { outcome, info: '' }
  // It may have been paid there before the member left, or in another window.
  if (outcome !== 'unknown' && (await askState(order)) !== 'paid')
    return { outcome: 'cancelled', info: outcome === 'cancelled' ? '已取消支付' : '支付失败' }
  return unknown
}
