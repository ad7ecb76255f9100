import type { Plugin } from 'postcss'

/** 750rpx are the width of the phone frame, which `--rpx` follows on any screen. */
export const rpx: Plugin = {
  postcssPlugin: 'rpx',
  Declaration(declaration) {
    if (declaration.value.includes('rpx'))
      declaration.value = declaration.value.replace(/(-?[\d.]+)rpx\b/g, 'calc(var(--rpx) * $1)')
  },
}
