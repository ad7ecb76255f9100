import type { InitConfig } from '@/api/initConfig'
import type { Numeric } from '@/api/records'
import { isOn } from '@/api/reply'

/** What a payment is made in. */
export type Kind = 'rmb' | 'token' | 'score'

/** As the back end names them: the wallet's money, its tokens and points are paid inside the app. */
export type Method = 'weixin_app' | 'alipay' | 'yue' | 'virtual' | 'integral'

export const needsPassword = (method: Method) => method === 'yue' || method === 'virtual'

export const methodNames: Record<Method, { name: string; picture: string }> = {
  weixin_app: { name: '微信支付', picture: 'wechat' },
  alipay: { name: '支付宝支付', picture: 'alipay' },
  yue: { name: '余额支付', picture: 'balance' },
  virtual: { name: '代币支付', picture: 'tokens' },
  integral: { name: '积分支付', picture: '' },
}

/** `apps`: payment apps can be opened on this phone. */
export function methodsFor(
  kind: Kind,
  { pay_set: [weixin, alipay], wallet_balance_pay }: Pick<InitConfig, 'pay_set' | 'wallet_balance_pay'>,
  apps: boolean,
): Method[] {
  if (kind !== 'rmb') return [kind === 'token' ? 'virtual' : 'integral']
  return [
    ...(apps && isOn(weixin?.status) ? ['weixin_app' as const] : []),
    ...(apps && isOn(alipay?.status) ? ['alipay' as const] : []),
    ...(Number(wallet_balance_pay) ? ['yue' as const] : []),
  ]
}

/** Why an amount of the member's own can't be taken. */
export function amountProblem(
  text: string,
  {
    reward_single_min: least,
    reward_single_max: most,
  }: Pick<InitConfig, 'reward_single_min' | 'reward_single_max'>,
) {
  if (!/^\d+(\.\d{1,2})?$/.test(text.trim())) return '请指定自定义金额'
  if (most !== undefined && Number(text) > Number(most)) return `打赏金额不能大于${most}`
  if (least !== undefined && Number(text) < Number(least)) return `打赏金额不能小于${least}`
}

export function unitOf(kind: Kind, config: Pick<InitConfig, 'reward_score_type_name' | 'token_name'>) {
  if (kind === 'rmb') return ' 元'
  return ` ${kind === 'score' ? config.reward_score_type_name : config.token_name}`
}

/** Payment apps know themselves what their owner has, and the back end what isn't known here yet. */
export const isEnough = (method: Method, balance: number | undefined, amount: Numeric) =>
  method === 'weixin_app' ||
  method === 'alipay' ||
  balance === undefined ||
  balance >= Number(Number(amount).toFixed(2))
