import type { InitConfig } from '@/api/initConfig'

/** How long a name may be, as far as the site says. */
export const nicknameLimits = ({ nickname_long_small, nickname_long_big }: Partial<InitConfig>) => ({
  least: Number(nickname_long_small ?? 0),
  most: Number(nickname_long_big ?? 24),
})

export const fitsNickname = (name: string, { least, most }: { least: number; most: number }) =>
  /^[\u4e00-\u9fa5\w-]+$/.test(name) && !/^\d+$/.test(name) && name.length >= least && name.length <= most
