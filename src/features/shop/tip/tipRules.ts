import type { InitConfig } from '@/api/initConfig'
import { amountOf } from '@/api/money'
import type { PayUnit } from '@/features/shop/payment'

/** What is wrong with a typed amount, if anything. */
export function amountProblem(
  text: string,
  {
    reward_single_min: least,
    reward_single_max: most,
  }: Pick<InitConfig, 'reward_single_min' | 'reward_single_max'>,
) {
  if (!/^\d+(\.\d{1,2})?$/.test(text.trim())) return '请指定自定义金额'
  if (most !== undefined && Number(text) > amountOf(most)) return `打赏金额不能大于${most}`
  if (least !== undefined && Number(text) < amountOf(least)) return `打赏金额不能小于${least}`
}

export function unitOf(kind: PayUnit, config: Pick<InitConfig, 'reward_score_type_name' | 'token_name'>) {
  if (kind === 'rmb') return ' 元'
  return ` ${kind === 'score' ? config.reward_score_type_name : config.token_name}`
}
