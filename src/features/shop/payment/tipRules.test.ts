import { expect, test } from 'vitest'
import { amountProblem, isEnough, methodsFor } from './tipRules'

const on = { type: '', status: 1 } as const
const off = { type: '', status: 0 } as const

test.each([
  ['rmb', [on, on], '1', true, ['weixin_app', 'alipay', 'yue']],
  ['rmb', [on, on], '1', false, ['yue']],
  ['rmb', [off, on], '0', true, ['alipay']],
  ['rmb', [], undefined, true, []],
  ['token', [on, on], '0', true, ['virtual']],
  ['score', [on, on], '0', true, ['integral']],
] as const)('%s with %j and the balance at %s', (kind, pay_set, wallet_balance_pay, apps, methods) =>
  expect(methodsFor(kind, { pay_set: [...pay_set], wallet_balance_pay }, apps)).toEqual(methods),
)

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

test('only what the app itself takes the money from has to suffice', () => {
  expect(isEnough('yue', 5, '5.00')).toBe(true)
  expect(isEnough('virtual', 4.99, 5)).toBe(false)
  expect(isEnough('alipay', 0, 5)).toBe(true)
})
