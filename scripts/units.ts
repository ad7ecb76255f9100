import type { Plugin } from 'postcss'

/** Units that `base.css` defines: `rpx` follows the width of the phone frame, `dvh` the height that a browser's bars leave. */
export const units: Plugin = {
  postcssPlugin: 'units',
  Declaration(declaration) {
    if (!declaration.prop.startsWith('--dvh'))
      declaration.value = declaration.value.replace(/(-?[\d.]+)(rpx|dvh)\b/g, 'calc(var(--$2) * $1)')
  },
}
