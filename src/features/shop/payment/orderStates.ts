import { type Flag, type Id, isOn } from '@/api/reply'
import { isUnsettled, type KeptOrder, keptOrders, type OrderState, type Paid } from '@/store/keptOrders'
import type { PayAppMethod } from './methods'
import { factsOf } from './purchaseFacts'

/** Whether nobody can want to buy the same meanwhile: it is about to be theirs, and one is enough. */
export const isReserved = ({ state, order }: KeptOrder) =>
  state === 'coming' || (state === 'waits' && !!factsOf(order.purchase).owns)

/** The apps outside this one that take payments. Their services tell the back end. */
const apps: Partial<Record<string, string>> & Record<PayAppMethod, string> = {
  weixin_app: '微信',
  alipay: '支付宝',
  apple_iap: 'App Store',
}
export const isPaidOutside = ({ method = '' }: Pick<Paid, 'method'>) => method in apps

const minute = 60_000
/** By the phone's own clock, which somebody may have set back. */
const isWithin = (longest: number, { paidAt = 0 }: Pick<Paid, 'paidAt'>, now = Date.now()) =>
  now - paidAt <= longest && now >= paidAt

/** Whether a payment may well arrive: the phone asks for it by itself, and nobody cancels its order unwarned. */
export const isRecent = (paid: Pick<Paid, 'paidAt'>) => isWithin(3 * minute, paid)

/**
 * Whether a payment has had enough time to arrive, so that a "no" of the back end counts and the member may pay anew.
 * It arrives within seconds; one that a payment app calls done is waited for longer.
 */
export const isWaitOver = (paid: Paid, now?: number) =>
  !isWithin(paid.isTold ? 60 * minute : minute / 2, paid, now)

/** What members read of a payment, wherever it is told; empty when the order is due. */
export function wordsFor({ state, method = '', isTold }: Paid = { state: 'due' }) {
  const app = apps[method] ?? '支付应用'
  return {
    due: '',
    waits: '正在确认支付结果',
    unheard: `${app}${isTold ? '显示已支付，商家尚未确认' : '没有返回支付结果，商家尚未确认收款'}`,
    coming: '订单已完成，购买的内容正在开通',
    paid: '支付成功',
    over: '订单已关闭',
  }[state]
}

/** What members read when the back end was asked, and hasn't heard of a payment. Of all else a page tells, or a toast. */
export const stillUnpaid = (state?: OrderState) =>
  state && ['due', 'waits', 'unheard'].includes(state) ? '商家尚未收到付款' : ''

/** How a payment stands of which the order's record doesn't know yet: in a word, and in whole words. */
export function paymentOf({ order_id, paid }: { order_id: Id; paid?: Flag }) {
  const kept = keptOrders.of(order_id)
  const words = wordsFor(kept)
  if (isUnsettled(kept)) return { state: '确认中', words }
  return kept?.state === 'paid' && !isOn(paid) ? { state: '已支付', words } : undefined
}
