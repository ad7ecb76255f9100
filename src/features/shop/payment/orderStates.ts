import { type Flag, type Id, isOn } from '@/api/reply'
import { isUnsettled, keptOrders, type Paid } from '@/store/keptOrders'

/**
 * How far an order has come, as far as the phone knows. "waits": a payment was sent, and the back end hasn't heard of
 * it yet. "unheard": it should have heard by now, but hasn't. "coming": paid, but the courses aren't delivered yet.
 */
export type OrderState = 'due' | 'waits' | 'unheard' | 'coming' | 'paid'

export function stateOf({ payment, isUnheard }: Paid = {}): OrderState {
  if (payment === 'coming' || payment === 'paid') return payment
  if (isUnheard) return 'unheard'
  return payment ? 'waits' : 'due'
}

/** Whether the member may order the same thing once more; `isOwnedOnce`: nobody wants it twice. */
export function mayBuyAgain(order: Paid | undefined, isOwnedOnce: boolean) {
  const rights = {
    due: 'freely',
    waits: isOwnedOnce ? 'never' : 'after a question',
    unheard: 'after a question',
    coming: 'never',
    // Only the back end knows whether the member still has it.
    paid: 'freely',
  } as const
  return rights[stateOf(order)]
}

/** The apps outside this one that take payments. Their services tell the back end. */
const apps: Partial<Record<string, string>> = {
  weixin_app: '微信',
  alipay: '支付宝',
  apple_iap: 'App Store',
}
export const isPaidOutside = ({ method = '' }: Paid) => method in apps

/** Whether a payment hasn't ended yet, so that the phone has to ask on. */
export const isPending = (paid: Paid) => ['waits', 'coming'].includes(stateOf(paid))

const minute = 60_000
/**
 * Whether a payment has had enough time to arrive, so that a "no" of the back end counts. Payments of this app arrive
 * within seconds, those of payment apps may take longer. Both times come from the phone's own clock.
 */
export function isWaitOver(paid: Paid, now = Date.now()) {
  const { payment, paidAt = 0 } = paid
  const longest = payment === 'told' ? 60 * minute : isPaidOutside(paid) ? 3 * minute : minute / 2
  // Somebody may have set the clock back.
  return now - paidAt > longest || now < paidAt
}

/** What members read of a payment, wherever it is told; empty when the order is due. */
export function wordsFor(paid?: Paid) {
  const app = apps[paid?.method ?? ''] ?? '支付应用'
  const unheard = `${app}${paid?.payment === 'told' ? '显示已支付，商家尚未收到' : '没有返回支付结果，商家尚未收到付款'}`
  return {
    due: '',
    paid: '支付成功',
    waits: '正在确认支付结果',
    unheard,
    coming: '订单已完成，购买的内容正在开通',
  }[stateOf(paid)]
}

/** How a payment stands of which the order's record doesn't know yet: in a word, and in whole words. */
export function paymentOf({ order_id, paid }: { order_id: Id; paid?: Flag }) {
  const kept = keptOrders.of(order_id)
  const words = wordsFor(kept)
  if (isUnsettled(kept)) return { state: '确认中', words }
  return words && !isOn(paid) ? { state: '已支付', words } : undefined
}
