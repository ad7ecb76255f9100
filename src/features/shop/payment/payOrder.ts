import { aesEncrypt } from '@/api/cipher'
import { payFreeColumns } from '@/api/school'
import { billForApp, checkPassword, payForumInPoints, payFromBalance } from '@/api/payments'
import { infoOf, isLost, isOk, isRefusal, lostReply, partOf, type Reply } from '@/api/reply'
import { payWithScore } from '@/api/pointsMall'
import { ask, toast } from '@/kit/dialogs'
import { onAppShow, wait } from '@/kit/life'
import { push } from '@/kit/navigation'
import { payWith } from '@/kit/otherApps'
import type { AppOutcome, PayApp } from '@/kit/shell'
import { isUnsettled, keptOrders, type Payable } from '@/store/keptOrders'
import { inTime, settle } from './askIfPaid'
import { type Method, needsPassword, opensApp, type PayAppMethod } from './methods'
import { wordsFor } from './orderStates'
import { beginPayment, paid, payAlone, type Payment } from './payAlone'
import { factsOf } from './purchaseFacts'
import { isOfShop } from './readOrder'
import { tellEnd, tellPaid } from './tellPaid'

const waiting: Payment = { state: 'waits', info: '' }

type Way = Method | 'score' | 'zero'

/** Pays an order that the back end has made. "score" and "zero" are for orders that cost only points, or nothing. */
export const payOrder = (order: Payable, method: Way, password = ''): Promise<Payment> =>
  payAlone(order, () => (opensApp(method) ? payInApp(order, method) : payHere(order, method, password)))

/** Asks how a payment has ended, and once more: the back end may hear of it a moment later. */
async function askTwice(order: Payable) {
  if ((await settle(order)) === 'paid') return
  await wait(1000)
  await settle(order)
}
async function settleSoon(order: Payable): Promise<Payment> {
  await inTime(askTwice(order))
  const kept = keptOrders.of(order.orderId)
  const isTold = kept?.state === 'waits' && kept.isTold
  // After a payment app the next page goes on waiting with the member.
  return kept?.state === 'waits' && !isTold
    ? waiting
    : { state: kept?.state ?? 'due', info: wordsFor(kept), isTold }
}

/** Tells how a payment has ended. A member without a WeChat account can go and bind one. */
export async function tellOutcome(info: string) {
  if (info !== '该用户没有绑定微信!') return toast(info)
  if (await ask({ content: '未绑定微信', confirmText: '立即绑定' })) await push('/packageA/adminsafe/index')
}

function callFor(
  { orderId: order_id, purchase, flag }: Payable,
  paytype: Exclude<Way, PayAppMethod>,
  password: string,
): Promise<Reply> {
  if (paytype === 'score') return payWithScore({ uni: order_id })
  if (paytype === 'zero') return payFreeColumns({ uni: order_id })
  if (paytype === 'integral' && purchase === 'forum') return payForumInPoints({ order_id, paytype, flag })
  return payFromBalance({ order_id, paytype, ...(needsPassword(paytype) ? { password } : { flag }) })
}

async function payHere(order: Payable, method: Exclude<Way, PayAppMethod>, typed: string): Promise<Payment> {
  const before = keptOrders.of(order.orderId)
  beginPayment(order, method)
  const password = typed && aesEncrypt(typed)
  const reply = (await inTime(callFor(order, method, password))) ?? lostReply
  if (isLost(reply) || (isOk(reply) && method === 'zero')) return settleSoon(order)
  if (isOk(reply)) {
    tellPaid(order)
    return { state: 'paid', info: infoOf(reply) || '支付成功' }
  }
  // Nothing has gone out this time: only an earlier try may still have been paid.
  keptOrders.keep(order, { paidAt: undefined, ...before, state: 'due' })
  return refusedBy(order, reply, password)
}

async function refusedBy(order: Payable, reply: Reply, password = ''): Promise<Payment> {
  const isNo = isOk(reply) || isRefusal(reply)
  // The browser may have sent it twice, and this is the answer to the second one.
  if (isNo && (await inTime(settle(order))) === 'paid') return paid
  // No record tells whether this was about the order, which may be closed, or only about the password.
  const isDone =
    isNo &&
    !isOfShop(order.purchase) &&
    (!password || isOk((await inTime(checkPassword({ password }))) ?? lostReply))
  keptOrders.keep(order, { isDone })
  return { state: 'due', info: infoOf(reply) || '支付失败' }
}

const appNames: Record<PayAppMethod, PayApp> = { weixin_app: 'weixin', alipay: 'alipay' }
/** Asks for the bill that the payment app takes. */
const billFor: Record<PayAppMethod, (order: Payable) => Promise<Reply<unknown>>> = {
  weixin_app: ({ orderId, midKey = orderId, purchase }) =>
    partOf(factsOf(purchase).weixinBill(midKey), ({ data, result }) => (data ?? result)?.appConfig),
  alipay: ({ orderId }) =>
    partOf(billForApp({ order_id: orderId, paytype: 'alipay' }), ({ data }) => data?.order_info),
}

async function payInApp(order: Payable, method: PayAppMethod): Promise<Payment> {
  const reply = (await inTime(billFor[method](order))) ?? lostReply
  // The payment app wasn't opened, so nothing is paid.
  if (!isOk(reply) || !reply.data) return refusedBy(order, reply)
  beginPayment(order, method)
  const answer = payWith(appNames[method], reply.data)
  const outcome = await Promise.race([answer, backInSilence()])
  // It may have been paid there a moment ago.
  const paidAt = Date.now()
  if (isUnsettled(keptOrders.of(order.orderId))) keptOrders.keep(order, { paidAt })
  if (outcome) return endOf(order, outcome)
  void answer.then(async late => {
    const now = keptOrders.of(order.orderId)
    // Somebody else has heard how it has ended, or another payment was sent since.
    if (!isUnsettled(now) || now?.paidAt !== paidAt) return
    const { state, info } = await endOf(order, late)
    if (state === 'cancelled') tellEnd(order, info)
  })
  return waiting
}

/** Ends a second after the member is back: most apps have answered by then, and the page leads on with that. */
const backInSilence = () =>
  new Promise<void>(resolve => {
    const stop = onAppShow(() => {
      stop()
      setTimeout(resolve, 1000)
    })
  })

/** Members read what a payment app says, but the order may be paid all the same. */
async function endOf(order: Payable, outcome: AppOutcome): Promise<Payment> {
  // Nobody stays for what the app may never say: all pages tell of the order, and it is followed.
  if (outcome === 'unknown') return waiting
  if (outcome === 'done') {
    keptOrders.keep(order, { state: 'waits', isTold: true })
    return settleSoon(order)
  }
  if ((await inTime(settle(order))) === 'paid') return paid
  if (isUnsettled(keptOrders.of(order.orderId))) keptOrders.keep(order, { state: 'due' })
  return { state: 'cancelled', info: outcome === 'cancelled' ? '已取消支付' : '支付失败' }
}
