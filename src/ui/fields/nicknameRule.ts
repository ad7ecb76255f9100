import type { InitConfig } from '@/api/initConfig'

interface Limits {
  least: number
  most: number
}

/** How long a name may be, as far as the site says. */
export const nicknameLimits = ({ nickname_long_small, nickname_long_big }: Partial<InitConfig>): Limits => ({
  least: Number(nickname_long_small ?? 0),
  most: Number(nickname_long_big ?? 24),
})

/** Whether a new member can have a name. They may bring one with any signs from another app. */
export const fitsNewcomer = (name: string, { least, most }: Limits) =>
  name.length >= least && name.length <= most && !/^\d+$/.test(name)

export const fitsNickname = (name: string, limits: Limits) =>
  /^[\u4e00-\u9fa5\w-]+$/.test(name) && fitsNewcomer(name, limits)
