import type { InitConfig } from '@/api/initConfig'
import { sumOf } from '@/api/money'
import type { Numeric } from '@/api/records'
import { isOn } from '@/api/reply'
import type { Ways } from '@/store/openPay'

/** The apps that take payments, by the back end's names and in the order of its `pay_set`. */
const payAppMethods = ['weixin_app', 'alipay'] as const
export type PayAppMethod = (typeof payAppMethods)[number]
export const opensApp = (method: string): method is PayAppMethod => payAppMethods.some(app => app === method)

/** The ways to pay. "yue", "virtual" and "integral" are the wallet's money, tokens and points. */
export type Method = PayAppMethod | 'yue' | 'virtual' | 'integral'

/** What a payment is made in. */
export type PayUnit = 'rmb' | 'token' | 'score'

export const needsPassword = (method: Method) => method === 'yue' || method === 'virtual'
export const kindOfMethod = (method: Method): PayUnit =>
  method === 'virtual' ? 'token' : method === 'integral' ? 'score' : 'rmb'

export const methodNames: Record<Method, { name: string; picture: string }> = {
  weixin_app: { name: '微信支付', picture: 'wechat' },
  alipay: { name: '支付宝支付', picture: 'alipay' },
  yue: { name: '余额支付', picture: 'balance' },
  virtual: { name: '代币支付', picture: 'tokens' },
  integral: { name: '积分支付', picture: '' },
}

type Settings = Pick<InitConfig, 'pay_set' | 'wallet_balance_pay' | 'user_pay'>

/** The ways to pay for a tip or a post. `apps`: payment apps can be opened on this phone. */
export function methodsForPost(
  kind: PayUnit,
  { pay_set, wallet_balance_pay }: Settings,
  apps: boolean,
): Method[] {
  if (kind !== 'rmb') return [kind === 'token' ? 'virtual' : 'integral']
  const ownMoney: Method[] = Number(wallet_balance_pay) ? ['yue'] : []
  return [...payAppMethods.filter((_, place) => apps && isOn(pay_set[place]?.status)), ...ownMoney]
}

/** The ways to pay on the pay page. A price in tokens can be paid only in tokens, whatever the order allows. */
export function methodsForOrder(
  ways: Ways,
  inTokens: boolean,
  { pay_set, wallet_balance_pay, user_pay = [] }: Settings,
  apps: boolean,
): Method[] {
  if (!pay_set.length) return []
  const hasAccount = (name: string) => !user_pay.some(({ bus, status }) => bus === name && !Number(status))
  const offered: Record<Exclude<Method, 'integral'>, boolean> = {
    weixin_app: apps && hasAccount('pay_weixin_app_appid'),
    alipay: apps && hasAccount('alipay_app_id'),
    yue: Number(wallet_balance_pay ?? 1) !== 0,
    virtual: true,
  }
  const allowed: Record<Ways, (keyof typeof offered)[]> = {
    any: [...payAppMethods, 'yue', 'virtual'],
    withoutBalance: [...payAppMethods, 'virtual'],
    tokens: ['virtual'],
    money: [...payAppMethods, 'yue'],
    apps: [...payAppMethods],
  }
  return allowed[inTokens && ways !== 'apps' ? 'tokens' : ways].filter(method => offered[method])
}

/** Whether the balance suffices. Also true when it isn't known here: then the payment app or the back end checks it. */
export const isEnough = (method: Method, balance: number | undefined, amount?: Numeric) =>
  opensApp(method) || balance === undefined || balance >= sumOf(amount)
