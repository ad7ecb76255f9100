import { expect, test } from 'vitest'
import { amountProblem } from './tipRules'

test.each([
  ['', '请指定自定义金额'],
  ['abc', '请指定自定义金额'],
  ['1e2', '请指定自定义金额'],
  ['-5', '请指定自定义金额'],
  ['200', undefined],
  ['200.01', '打赏金额不能大于200'],
  ['1', undefined],
  ['0.99', '打赏金额不能小于1'],
])('a tip of "%s"', (text, problem) =>
  expect(amountProblem(text, { reward_single_min: '1', reward_single_max: '200' })).toBe(problem),
)
