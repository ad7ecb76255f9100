import { type Flag, type Id, isOn } from '@/api/reply'
import { isUnsettled, keptOrders, type OrderState, type Paid } from '@/store/keptOrders'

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
const apps: Partial<Record<string, string>> = {
  weixin_app: '微信',
  alipay: '支付宝',
  apple_iap: 'App Store',
}
export const isPaidOutside = ({ method = '' }: Paid) => method in apps

/** Whether the phone goes on asking how a payment has ended. What stays unheard of is asked about only by the member. */
export const isAwaited = ({ state }: { state: string }) => state === 'waits' || state === 'coming'

const minute = 60_000
/**
 * Whether a payment has had enough time to arrive, so that a "no" of the back end counts. Payments of this app arrive
 * within seconds, those of payment apps may take longer. Both times come from the phone's own clock.
 */
export function isWaitOver(paid: Paid, now = Date.now()) {
  const { isTold, paidAt = 0 } = paid
  const longest = isTold ? 60 * minute : isPaidOutside(paid) ? 3 * minute : minute / 2
  // Somebody may have set the clock back.
  return now - paidAt > longest || now < paidAt
}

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
