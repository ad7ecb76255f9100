import { expect, test } from 'vitest'
import type { InitConfig } from '@/api/initConfig'
import type { OrderObject } from '@/store/openPay'
import { isEnough, type Method, methodsForOrder, methodsForPost } from './methods'

const on = { type: '', status: 1 } as const
const off = { type: '', status: 0 } as const

test.each([
  ['rmb', [on, on], '1', true, ['weixin_app', 'alipay', 'yue']],
  ['rmb', [on, on], '1', false, ['yue']],
  ['rmb', [off, on], '0', true, ['alipay']],
  ['rmb', [], undefined, true, []],
  ['token', [on, on], '0', true, ['virtual']],
  ['score', [on, on], '0', true, ['integral']],
] as const)(
  'a post in %s with %j and the balance at %s',
  (kind, pay_set, wallet_balance_pay, apps, methods) =>
    expect(methodsForPost(kind, { pay_set: [...pay_set], wallet_balance_pay }, apps)).toEqual(methods),
)

const noWeixin = { user_pay: [{ bus: 'pay_weixin_app_appid', status: 0 as const }] }
const apps: Method[] = ['weixin_app', 'alipay']
test.each<[OrderObject['isType'], boolean, Partial<InitConfig>, Method[]]>([
  [1, false, {}, [...apps, 'yue', 'virtual']],
  [2, false, {}, [...apps, 'virtual']],
  [3, false, {}, ['virtual']],
  [4, false, {}, [...apps, 'yue']],
  [4, true, {}, ['virtual']],
  [5, true, {}, apps],
  [4, false, { wallet_balance_pay: '0', ...noWeixin }, ['alipay']],
  [5, false, { user_pay: [...noWeixin.user_pay, { bus: 'alipay_app_id', status: 0 as const }] }, []],
  [4, false, { pay_set: [] }, []],
])('an order of type %s, in tokens: %s, with %j', (isType, inTokens, settings, methods) =>
  expect(methodsForOrder(isType, inTokens, { pay_set: [on], ...settings }, true)).toEqual(methods),
)

test('only what the app itself takes the money from has to suffice, once it is known', () => {
  expect(isEnough('yue', 5, { amount: 5 })).toBe(true)
  expect(isEnough('virtual', 4.99, { amount: 5 })).toBe(false)
  expect(isEnough('virtual', undefined, { amount: 5 })).toBe(true)
  expect(isEnough('alipay', 0, { amount: 5 })).toBe(true)
})
