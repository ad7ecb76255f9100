import { expect, test } from 'vitest'
import { amountOf, sumOf } from './money'

test.each([
  ['1,200.00', 1200],
  ['12.5', 12.5],
  [8, 8],
  ['', 0],
  [undefined, 0],
  ['免费', 0],
])('%s is %s', (text, amount) => expect(amountOf(text)).toBe(amount))

test('sums are exact', () => {
  expect(sumOf('1,500.10', 0.2, -1200)).toBe(300.3)
  expect(sumOf(3 * 19.9)).toBe(59.7)
})
