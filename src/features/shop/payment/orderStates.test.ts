import { expect, test } from 'vitest'
import type { Paid } from '@/store/keptOrders'
import { isWaitOver, wordsFor } from './orderStates'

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

test.each<[Paid, string]>([
  [{ state: 'due', method: 'yue' }, ''],
  [{ state: 'waits', method: 'yue' }, '正在确认支付结果'],
  [{ state: 'unheard', isTold: true, method: 'alipay' }, '支付宝显示已支付，商家尚未确认'],
  [{ state: 'unheard', method: 'weixin_app' }, '微信没有返回支付结果，商家尚未确认收款'],
])('%j reads "%s"', (paid, words) => expect(wordsFor(paid)).toBe(words))
