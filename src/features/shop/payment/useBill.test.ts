import { expect, test } from 'vitest'
import type { HandedOrder } from '@/store/openPay'
import { isPaidInTokens } from './useBill'

test.each<[Partial<HandedOrder>, number | undefined, string, boolean]>([
  // Handed over as money, but the column costs tokens, and the other way round.
  [{ purchase: 'school', ways: 'money' }, 0, 'android', true],
  [{ purchase: 'school', ways: 'tokens' }, 1, 'android', false],
  [{ purchase: 'school', ways: 'money' }, 1, 'ios', true],
  [{ purchase: 'mall' }, 0, 'android', false],
  [{ purchase: 'points' }, 2, 'android', true],
  [{ purchase: 'forum', ways: 'tokens' }, undefined, 'android', true],
  [{ purchase: 'tokens', ways: 'tokens' }, undefined, 'android', false],
  [{ purchase: 'activity', isCash: 1, cashType: '2' }, undefined, 'android', true],
  [{ purchase: 'activity', isCash: 1, cashType: 1 }, undefined, 'android', false],
])('%j with cash_type %s on %s is in tokens: %s', (order, cashType, system, inTokens) =>
  expect(isPaidInTokens({ orderId: 1, ways: 'money', ...order }, cashType, system)).toBe(inTokens),
)
