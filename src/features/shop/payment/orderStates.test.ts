import { expect, test } from 'vitest'
import type { OrderState, Paid } from '@/store/keptOrders'
import { isAwaited, isWaitOver, mayBuyAgain, wordsFor } from './orderStates'

test.each<[OrderState, string, string]>([
  ['due', 'freely', 'freely'],
  ['waits', 'never', 'after a question'],
  ['unheard', 'after a question', 'after a question'],
  ['coming', 'never', 'never'],
  ['paid', 'freely', 'freely'],
])(
  'after an order that is %s the same thing may be ordered %s where one is enough, else %s',
  (state, one, another) =>
    expect([mayBuyAgain(state, true), mayBuyAgain(state, false)]).toEqual([one, another]),
)

const seconds = 1000
const minutes = 60 * seconds
test.each<[Paid, number, boolean]>([
  [{ state: 'waits', method: 'yue' }, 24 * seconds, false],
  [{ state: 'waits', method: 'yue' }, 40 * seconds, true],
  [{ state: 'waits', method: 'alipay' }, 40 * seconds, true],
  [{ state: 'waits', isTold: true, method: 'alipay' }, 50 * minutes, false],
  [{ state: 'waits', isTold: true, method: 'alipay' }, 70 * minutes, true],
  // Somebody has set the phone's clock back.
  [{ state: 'waits', isTold: true, method: 'alipay' }, -minutes, true],
])('a "no" for %j counts %i ms after it was sent: %s', (paid, passed, isOver) =>
  expect(isWaitOver({ ...paid, paidAt: 1e12 }, 1e12 + passed)).toBe(isOver),
)

test.each<[Paid, number, boolean]>([
  [{ state: 'unheard', method: 'alipay' }, 1, true],
  [{ state: 'unheard', method: 'alipay' }, 5, false],
  // The member wants to pay anew.
  [{ state: 'due', method: 'alipay' }, 1, true],
  [{ state: 'due', method: 'yue' }, 1, false],
])('whether a payment may have arrived is still asked for %j after %i minutes: %s', (paid, passed, isAsked) =>
  expect(isAwaited({ ...paid, paidAt: Date.now() - passed * minutes })).toBe(isAsked),
)

test.each<[Paid, string]>([
  [{ state: 'due', method: 'yue' }, ''],
  [{ state: 'waits', method: 'yue' }, '正在确认支付结果'],
  [{ state: 'unheard', isTold: true, method: 'alipay' }, '支付宝显示已支付，商家尚未收到'],
  [{ state: 'unheard', method: 'weixin_app' }, '微信没有返回支付结果，商家尚未收到付款'],
])('%j reads "%s"', (paid, words) => expect(wordsFor(paid)).toBe(words))
