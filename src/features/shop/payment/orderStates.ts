import { type Flag, type Id, isOn } from '@/api/reply'
import { isUnsettled, keptOrders, type OrderState, type Paid } from '@/store/keptOrders'
import type { PayAppMethod } from './methods'

/** Whether the member may order the same thing once more; `isOwnedOnce`: nobody wants it twice. */
export function mayBuyAgain(state: OrderState, isOwnedOnce: boolean) {
  const rights = {
    due: 'freely',
    waits: isOwnedOnce ? 'never' : 'after a question',
    unheard: 'after a question',
    coming: 'never',
    // Only the back end knows whether the member still has it.
    paid: 'freely',
    over: 'freely',
  } as const
  return rights[state]
}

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

/**
 * Whether the phone goes on asking how a payment has ended. One that is unheard of may still arrive for some minutes,
 * also when the member wants to pay anew; after that only the member asks about it.
 */
export const isAwaited = ({ state, ...paid }: Pick<Paid, 'method' | 'paidAt'> & { state: string }) =>
  state === 'waits' ||
  state === 'coming' ||
  ((state === 'unheard' || (state === 'due' && isPaidOutside(paid))) && isWithin(3 * minute, paid))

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
    unheard: `${app}${isTold ? '显示已支付，商家尚未收到' : '没有返回支付结果，商家尚未收到付款'}`,
    coming: '订单已完成，购买的内容正在开通',
    paid: '支付成功',
    over: '订单已关闭',
  }[state]
}

/** How a payment stands of which the order's record doesn't know yet: in a word, and in whole words. */
export function paymentOf({ order_id, paid }: { order_id: Id; paid?: Flag }) {
  const kept = keptOrders.of(order_id)
  const words = wordsFor(kept)
  if (isUnsettled(kept)) return { state: '确认中', words }
  return kept?.state === 'paid' && !isOn(paid) ? { state: '已支付', words } : undefined
}
