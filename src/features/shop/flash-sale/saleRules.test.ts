/*
 * Checks that the slot's status outranks the stock, and that numbers and numeric strings read
 * alike.
 */
import { expect, test } from 'vitest'
import { saleWords } from './saleRules'

test.each([
  [2, 0, '未开始'],
  [0, 0, '已结束'],
  ['1', '0', '已抢完'],
  ['1', 3, '马上抢'],
])('in a slot of status %s, goods of which %s are left say %s', (status, stock, button) =>
  expect(saleWords({ status }, { stock }).button).toBe(button),
)
