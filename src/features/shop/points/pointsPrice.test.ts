import { expect, test } from 'vitest'
import { formatPointsPrice } from './pointsPrice'

const points = { is_jifen: 1, jifen_num: 200, jifen_name: '积分' } as const
test.each([
  ['money alone', { is_cash: 1, amount: '30.00', jifen_name: '积分' }, '￥30.0'],
  ['both', { is_cash: 1, amount: '30.05', ...points }, '￥30.05+200积分'],
  ['points alone', { is_cash: 0, amount: '30.00', ...points }, '200积分'],
  ['nothing', {}, ''],
] as const)('what goods of the points mall cost: %s', (_, plan, text) =>
  expect(formatPointsPrice(plan)).toBe(text),
)
