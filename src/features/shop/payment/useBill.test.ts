import { expect, test } from 'vitest'
import type { OrderObject } from '@/store/openPay'
import { isInTokens } from './useBill'

test.each<[Partial<OrderObject>, number | undefined, string, boolean]>([
  // Handed over as money, but the column costs tokens, and the other way round.
  [{ type: 'book', isType: 4 }, 0, 'android', true],
  [{ type: 'book', isType: 3 }, 1, 'android', false],
  [{ type: 'book', isType: 4 }, 1, 'ios', true],
  [{ type: 'shop' }, 0, 'android', false],
  [{ type: 'points' }, 2, 'android', true],
  [{ type: 'forum', isType: 3 }, undefined, 'android', true],
  [{ type: 'token', isType: 3 }, undefined, 'android', false],
  [{ type: 'event', isCash: 1, cashType: '2' }, undefined, 'android', true],
  [{ type: 'event', isCash: 1, cashType: 1 }, undefined, 'android', false],
])('%j with cash_type %s on %s is in tokens: %s', (order, cashType, system, inTokens) =>
  expect(isInTokens({ orderId: 1, isType: 4, ...order }, cashType, system)).toBe(inTokens),
)
