/*
 * Checks which ways to pay are offered for posts and orders, when a balance suffices, and what the
 * list says in a browser. The first tests call plain functions with tables of settings; the last
 * one mounts the component.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import type { InitConfig } from '@/api/initConfig'
import type { Ways } from '@/store/openPay'
import { mount } from '../../../../test/mount'
import MethodList from './MethodList.vue'
import { isEnough, type Method, methodsForOrder, methodsForPost } from './methods'

const on = { type: '', status: 1 } as const
const off = { type: '', status: 0 } as const

// The first entry of `pay_set` switches `weixin_app`, the second `alipay`: off and on leave only
// `alipay`. The flag before the result takes both away when false. Tokens and score ignore these
// settings.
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
// Each row's settings are spread last, so they can replace the default `pay_set`, as the empty one
// does. Paying in tokens turns "money" into `virtual` but leaves "apps" as it is.
test.each<[Ways, boolean, Partial<InitConfig>, Method[]]>([
  ['any', false, {}, [...apps, 'yue', 'virtual']],
  ['withoutBalance', false, {}, [...apps, 'virtual']],
  ['tokens', false, {}, ['virtual']],
  ['money', false, {}, [...apps, 'yue']],
  ['money', true, {}, ['virtual']],
  ['apps', true, {}, apps],
  ['money', false, { wallet_balance_pay: '0', ...noWeixin }, ['alipay']],
  ['apps', false, { user_pay: [...noWeixin.user_pay, { bus: 'alipay_app_id', status: 0 as const }] }, []],
  ['money', false, { pay_set: [] }, []],
])('an order to be paid by %s, in tokens: %s, with %j', (ways, inTokens, settings, methods) =>
  expect(methodsForOrder(ways, inTokens, { pay_set: [on], ...settings }, true)).toEqual(methods),
)

test('only what the app itself takes the money from has to suffice, once it is known', () => {
  expect(isEnough('yue', 5, 5)).toBe(true)
  expect(isEnough('virtual', 4.99, 5)).toBe(false)
  // An unknown balance doesn't block the payment; a known one of 4.99 is too little for 5.
  expect(isEnough('virtual', undefined, 5)).toBe(true)
  expect(isEnough('alipay', 0, 5)).toBe(true)
})

test('a browser tells of the ways to pay that only the phone app has', async () => {
  mount(MethodList, { methods: ['yue'], inApp: [...apps, 'yue'], balanceOf: () => '余额：0' })
  await expect.element(page.getByText('在 App 中还可使用微信支付、支付宝支付')).toBeVisible()
})
