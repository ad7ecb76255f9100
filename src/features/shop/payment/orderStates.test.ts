import { expect, test } from 'vitest'
import type { Paid } from '@/store/keptOrders'
import { isWaitOver, mayBuyAgain, type OrderState, stateOf, wordsFor } from './orderStates'

test.each<[Paid | undefined, string, string]>([
  [undefined, 'freely', 'freely'],
  [{}, 'freely', 'freely'],
  [{ payment: 'sent' }, 'never', 'after a question'],
  [{ payment: 'sent', isUnheard: true }, 'after a question', 'after a question'],
  [{ payment: 'coming' }, 'never', 'never'],
  [{ payment: 'paid' }, 'freely', 'freely'],
])('after %j the same thing may be ordered %s where one is enough, else %s', (order, one, another) =>
  expect([mayBuyAgain(order, true), mayBuyAgain(order, false)]).toEqual([one, another]),
)

const seconds = 1000
const minutes = 60 * seconds
test.each<[Paid, number, boolean]>([
  [{ payment: 'sent', method: 'yue' }, 24 * seconds, false],
  [{ payment: 'sent', method: 'yue' }, 40 * seconds, true],
  [{ payment: 'sent', method: 'alipay' }, 40 * seconds, false],
  [{ payment: 'sent', method: 'alipay' }, 5 * minutes, true],
  [{ payment: 'told', method: 'alipay' }, 50 * minutes, false],
  [{ payment: 'told', method: 'alipay' }, 70 * minutes, true],
  // Somebody has set the phone's clock back.
  [{ payment: 'told', method: 'alipay' }, -minutes, true],
])('a "no" for %j counts %i ms after it was sent: %s', (paid, passed, isOver) =>
  expect(isWaitOver({ ...paid, paidAt: 1e12 }, 1e12 + passed)).toBe(isOver),
)

test.each<[Paid, OrderState, string]>([
  [{}, 'due', ''],
  [{ payment: 'sent', method: 'yue' }, 'waits', '正在确认支付结果'],
  [{ payment: 'told', method: 'alipay', isUnheard: true }, 'unheard', '支付宝显示已支付，商家尚未收到'],
  [
    { payment: 'sent', method: 'weixin_app', isUnheard: true },
    'unheard',
    '微信没有返回支付结果，商家尚未收到付款',
  ],
  [{ payment: 'paid', method: 'alipay' }, 'paid', '支付成功'],
])('%j is %s and reads "%s"', (paid, state, words) =>
  expect([stateOf(paid), wordsFor(paid)]).toEqual([state, words]),
)
