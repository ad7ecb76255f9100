/*
 * Tries `amountDue` with 0.01 as the least sum: a coupon of 10.00 on a total of 10.00 leaves 0.01,
 * and 99.90 + 8 - 5.5 gives 102.4.
 */
import { expect, test } from 'vitest'
import { amountDue } from './amounts'

const coupon = (coupon_price: string) => ({ id: 1, coupon_price })
test.each([
  ['a coupon as large as the sum', { total: '10.00', postage: 0, coupon: coupon('10.00') }, 0.01],
  ['postage and points', { total: '99.90', postage: '8', deduction: 5.5 }, 102.4],
  ['a sum with a comma', { total: '1,500.00', coupon: coupon('1,200.00') }, 300],
  ['cents', { total: 0.3, deduction: 0.1 }, 0.2],
])('what is left to pay: %s', (_, sums, due) => expect(amountDue(sums, 0.01)).toBe(due))
