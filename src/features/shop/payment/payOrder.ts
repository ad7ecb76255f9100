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
import { isGuestBuyer } from '@/store/guestBuyer'
import { isUnsettled, keptOrders, type Payable } from '@/store/keptOrders'
import { useStore } from '@/store/root'
import { type Method, needsPassword, opensApp, type PayAppMethod } from './methods'
import { beginPayment, type Payment, payAlone, settle, waiting } from './followPayment'
import { isFreeToPay } from './orderOnce'
import { isAwaited, wordsFor } from './orderStates'
import { factsOf } from './purchaseFacts'
import { askState, isOfShop } from './readOrder'
import { tellEnd, tellPaid } from './tellPaid'

/** In ms: how long to wait for an answer. After that the payment may still have worked. */
const patience = 15_000
const inTime = <Data>(call: Promise<Reply<Data>>): Promise<Reply<Data>> =>
  Promise.race([call, wait(patience).then(() => lostReply)])

type Way = Method | 'score' | 'zero'

/**
 * Why an order needn't, or can't, be paid: the member has bought what it is for, or a part of it. Nothing when they
 * haven't.
 */
export async function whyOwned(order: Payable): Promise<Payment | undefined> {
  const owned = await factsOf(order.purchase).owns?.(order)
  if (owned && isLost(owned)) return { state: 'due', info: '网络繁忙' }
  if (!owned || !isOk(owned) || !owned.data) return
  const isWhole = owned.data !== 'partly'
  const info = isWhole ? '您已拥有，无需重复支付' : '订单中有已拥有的课程，请取消订单后单独购买其余课程'
  return { state: 'owned', info }
}

/**
 * Pays an order that the back end has made. "score" and "zero" are for orders that cost only points, or nothing. While
 * an earlier payment may still arrive, no second one is sent.
 */
export const payOrder = (order: Payable, method: Way, password = ''): Promise<Payment> =>
  payAlone(order, async () => {
    // With an expired login nobody would hear how the payment has ended.
    if (!isGuestBuyer() && !(await useStore().checkLogin())) return { state: 'due', info: '' }
    const kept = keptOrders.of(order.orderId)
    if (kept && (kept.state !== 'due' || kept.paidAt)) {
      const earlier = await settle(order)
      // Whoever has agreed to pay anew may have paid all the same: the back end has heard of it since.
      if (kept.state !== 'due' || earlier.state === 'paid') return earlier
    }
    // What nobody wants twice may be paid for by another order, or have been bought on another phone.
    if (factsOf(order.purchase).owns && !(await isFreeToPay(order))) return { state: 'due', info: '' }
    return (await whyOwned(order)) ?? pay(order, method, password)
  })

async function pay(order: Payable, method: Way, password: string): Promise<Payment> {
  const { orderId } = order
  const takeBack = beginPayment(order, method)
  const payment = await (opensApp(method)
    ? payInApp(order, method, takeBack)
    : payHere(order, method, password))
  const { state, isTold, isDone } = payment
  // Nobody stays for what a payment app may never say: all pages tell of the order, and it is followed.
  if (state === 'waits' && opensApp(method) && !isTold) return payment
  if (isTold) keptOrders.keep(order, { state: 'waits', isTold, paidAt: Date.now() })
  if (state === 'waits' || (state === 'paid' && method === 'zero')) {
    const settled = await settleSoon(order)
    // After a payment app the next page goes on waiting with the member.
    return isTold && isAwaited(settled)
      ? { ...settled, isTold, info: wordsFor(keptOrders.of(orderId)) }
      : settled
  }
  if (state === 'paid') tellPaid(order)
  else takeBack({ isDone })
  return payment
}

/** Asks how a payment has ended, and once more: the back end may hear of it a moment later. */
async function settleSoon(order: Payable) {
  const payment = await settle(order)
  if (!isAwaited(payment)) return payment
  await wait(1000)
  return settle(order)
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
  const password = typed && aesEncrypt(typed)
  const reply = await inTime(callFor(order, method, password))
  if (isLost(reply)) return waiting
  if (isOk(reply)) return { state: 'paid', info: infoOf(reply) || '支付成功' }
  // The browser may have sent it twice, and this is the answer to the second one.
  if (isRefusal(reply) && (await askState(order)) === 'paid') return { state: 'paid', info: '支付成功' }
  // No record tells whether this was about the order, which may be closed, or only about the password.
  const isDone =
    isRefusal(reply) &&
    !isOfShop(order.purchase) &&
    (!password || isOk(await inTime(checkPassword({ password }))))
  return { state: 'due', info: infoOf(reply) || '支付失败', isDone }
}

const appNames: Record<PayAppMethod, PayApp> = { weixin_app: 'weixin', alipay: 'alipay' }
/** Asks for the bill that the payment app takes. */
const billFor: Record<PayAppMethod, (order: Payable) => Promise<Reply<unknown>>> = {
  weixin_app: ({ orderId, midKey = orderId, purchase }) =>
    partOf(factsOf(purchase).weixinBill(midKey), ({ data, result }) => (data ?? result)?.appConfig),
  alipay: ({ orderId }) =>
    partOf(billForApp({ order_id: orderId, paytype: 'alipay' }), ({ data }) => data?.order_info),
}

async function payInApp(order: Payable, method: PayAppMethod, takeBack: () => void): Promise<Payment> {
  const reply = await inTime(billFor[method](order))
  // The payment app wasn't opened, so nothing is paid.
  if (!isOk(reply)) return { state: 'due', info: infoOf(reply) || '支付失败', isDone: isRefusal(reply) }
  if (!reply.data) return { state: 'due', info: '支付失败', isDone: true }
  const answer = payWith(appNames[method], reply.data)
  const outcome = await Promise.race([answer, backInSilence()])
  // It may have been paid there a moment ago.
  const paidAt = Date.now()
  if (isUnsettled(keptOrders.of(order.orderId))) keptOrders.keep(order, { paidAt })
  if (outcome) return endOf(order, outcome)
  void answer.then(async late => {
    const { state, info, isTold } = await endOf(order, late)
    const now = keptOrders.of(order.orderId)
    // Somebody else has heard how it has ended, or another payment was sent since.
    if (!isUnsettled(now) || now?.paidAt !== paidAt) return
    if (isTold) {
      keptOrders.keep(order, { state: 'waits', isTold })
      await settle(order)
    } else if (state === 'cancelled') {
      takeBack()
      tellEnd(order, info)
    }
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

async function endOf(order: Payable, outcome: AppOutcome): Promise<Payment> {
  if (outcome === 'done') return { ...waiting, isTold: true }
  // It may have been paid there before the member left, or in another window.
  if (outcome !== 'unknown' && (await askState(order)) !== 'paid')
    return { state: 'cancelled', info: outcome === 'cancelled' ? '已取消支付' : '支付失败' }
  return waiting
}
