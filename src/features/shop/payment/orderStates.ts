import type { Id } from '@/api/reply'
import { type KeptOrder, keptOrders } from '@/store/keptOrders'

/**
 * How far an order has come, as the phone knows. It "waits" until the back end has heard of a payment; it is "unheard"
 * when the back end still says no after the longest time that this takes; what costs nothing may still be "coming".
 */
export type OrderState = 'due' | 'waits' | 'unheard' | 'coming' | 'paid' | 'over'
type May = 'freely' | 'after a question' | 'never'

/** What may be done about an order; `buyAgain`: to order the same thing once more. */
export function rightsIn(
  state: OrderState,
  isOwnedOnce: boolean,
): Record<'pay' | 'cancel' | 'buyAgain', May> {
  const never = { pay: 'never', cancel: 'never' } as const
  const rights: Record<OrderState, ReturnType<typeof rightsIn>> = {
    due: { pay: 'freely', cancel: 'freely', buyAgain: 'freely' },
    waits: { ...never, buyAgain: isOwnedOnce ? 'never' : 'after a question' },
    unheard: { pay: 'after a question', cancel: 'after a question', buyAgain: 'after a question' },
    coming: { ...never, buyAgain: 'never' },
    // Whether the member has it, and still does, is for the back end to say.
    paid: { ...never, buyAgain: 'freely' },
    over: { ...never, buyAgain: 'freely' },
  }
  return rights[state]
}

type Paid = Pick<KeptOrder, 'payment' | 'method' | 'paidAt' | 'isUnheard'>

export function stateOf({ payment, isUnheard }: Paid = {}): Exclude<OrderState, 'over'> {
  if (payment === 'coming' || payment === 'paid') return payment
  if (isUnheard) return 'unheard'
  return payment ? 'waits' : 'due'
}

/** They tell of a payment themselves, and their services tell the back end. */
const apps: Partial<Record<string, string>> = {
  weixin_app: '微信',
  alipay: '支付宝',
  apple_iap: 'App Store',
}
export const isPaidOutside = ({ method = '' }: Paid) => method in apps

/** The phone has to ask until it hears how that has ended. */
export const isOnItsWay = (paid: Paid) => ['waits', 'coming'].includes(stateOf(paid))

const minute = 60_000
/**
 * Whether a "no" of the back end counts: a payment that this app has sent arrives within seconds, while the notice of a
 * payment app may take its time. Both times are the phone's own.
 */
export function isWaitOver(paid: Paid, now = Date.now()) {
  const { payment, paidAt = 0 } = paid
  const longest = payment === 'told' ? 60 * minute : isPaidOutside(paid) ? 3 * minute : minute / 2
  // Somebody may have set the clock back.
  return now - paidAt > longest || now < paidAt
}

/** What the member reads in place of the ways to pay; nothing when the order is simply due. */
export function wordsFor(paid?: Paid) {
  const app = apps[paid?.method ?? ''] ?? '支付应用'
  const unheard = `${app}${paid?.payment === 'told' ? '显示已支付，商家尚未收到' : '没有返回支付结果，商家尚未收到付款'}`
  return { due: '', paid: '', waits: '正在确认支付结果', unheard, coming: '订单已完成，购买的内容正在开通' }[
    stateOf(paid)
  ]
}

/** The same for the order that has this number. */
export const paymentWords = (orderId: Id) => wordsFor(keptOrders.of(orderId))
