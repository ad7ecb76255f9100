/*
 * Checks how written sums are read and added, and which price an order of the points mall ends up
 * with when its own fields and the plan of its goods differ.
 */
import { expect, test } from 'vitest'
import { amountOf, planOfOrder, sumOf } from './money'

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
  // The bare product falls just short of 59.7 in floating point; rounding to 5970 cents mends it.
  expect(sumOf(3 * 19.9)).toBe(59.7)
})

const plan = { is_cash: 1, cash_type: 2, amount: '5.00', is_jifen: 1, jifen_num: 200, jifen_name: '积分' }
const goods = {
  id: 1,
  store_name: '帆布画',
  sales: 0,
  ficti: 0,
  limit_num: 0,
  stock: 1,
  is_virtual: 0,
  postage: 0,
}
// A `pay_score` of 0 doesn't override the plan, so its 200 points stay.
test.each([
  ['tells nothing: the goods do', {}, { jifen_num: 200, cash_type: 2 }],
  ['has no points of its own', { pay_score: 0 }, { jifen_num: 200, cash_type: 2 }],
  ['was made at another price', { pay_score: '150', cash_type: 1 }, { jifen_num: '150', cash_type: 1 }],
])('what an order costs that %s', (_, told, costs) =>
  expect(planOfOrder({ ...told, product_info: { ...goods, price_project: { item: [plan] } } })).toMatchObject(
    costs,
  ),
)
