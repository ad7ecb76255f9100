import { cancelPay } from '@/api/payments'
import { isOk } from '@/api/reply'
import { ask, toast } from '@/kit/dialogs'
import { answered } from '@/ui/answered'
import { type Payable, settle } from './payOrder'
import { forget, unsettledOrder } from './unsettled'
import { tellArrival } from './untilPaid'

/** Nobody could tell whether an order is paid. */
export const tellNoResult = () =>
  ask({
    title: '没有收到支付结果',
    content: '暂时无法确认是否已经扣款。再次支付时会先查询这笔订单，不会重复扣款。',
    confirmText: '知道了',
    showCancel: false,
  })

/**
 * Lets the back end make an order for `buys`, such as "forum 17". When a payment for the same thing has ended without
 * an answer, that order is asked about first: unpaid, it is given again. Nothing comes when there is nothing to pay;
 * the member has been told why, or `paid` shows them what they have bought already.
 */
export async function orderOnce<Order extends Payable>(
  buys: string,
  make: () => Promise<Order | undefined>,
  paid: (order: Order) => unknown = () => toast('已支付成功，无需重复支付'),
): Promise<Order | undefined> {
  const earlier = unsettledOrder<Order>(buys)
  if (!earlier) {
    const made = await make()
    return made && { ...made, buys }
  }
  const { outcome } = await answered(settle(earlier))
  if (outcome === 'refused') return earlier
  if (outcome === 'done') {
    tellArrival()
    paid(earlier)
  } else await tellNoResult()
}

/**
 * For what is ordered anew each time: gives up an unpaid order for the same thing whose payment has ended without an
 * answer. False when nobody can tell whether it is paid.
 */
export async function giveUpEarlier(buys: string): Promise<boolean> {
  const earlier = unsettledOrder(buys)
  if (!earlier) return true
  const { outcome } = await answered(settle(earlier))
  if (outcome === 'done') return true
  if (outcome === 'refused' && isOk(await cancelPay({ orderId: earlier.orderId }))) {
    forget(earlier)
    return true
  }
  await tellNoResult()
  return false
}
