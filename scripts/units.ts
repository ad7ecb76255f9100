import type { Plugin } from 'postcss'

/** 750rpx are the width of the phone frame, which `--rpx` follows on any screen. */
export const rpx: Plugin = {
  postcssPlugin: 'rpx',
  Declaration(declaration) {
    if (declaration.value.includes('rpx'))
      declaration.value = declaration.value.replace(/(-?[\d.]+)rpx\b/g, 'calc(var(--rpx) * $1)')
  },
}

/** The height that a browser's bars leave. Older phones don't know the unit, and would have no height at all. */
export const dvh: Plugin = {
  postcssPlugin: 'dvh',
  Once(root) {
    root.walkDecls(/./, declaration => {
      if (declaration.value.includes('dvh'))
        declaration.cloneBefore({ value: declaration.value.replaceAll('dvh', 'vh') })
    })
  },
}
