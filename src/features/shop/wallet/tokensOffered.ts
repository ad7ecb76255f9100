import type { InitConfig } from '@/api/initConfig'

/** Whether the site sells tokens on phones with this system. */
export function tokensOffered(
  { token_recharge = 1, usable_range }: Pick<InitConfig, 'token_recharge' | 'usable_range'>,
  system: string,
) {
  if (Number(token_recharge) === 0 || usable_range === undefined) return false
  return Number(usable_range) === 1 || (Number(usable_range) === 0 && system === 'ios')
}
