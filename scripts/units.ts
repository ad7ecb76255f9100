import type { Declaration, Plugin, Rule } from 'postcss'

/** 750rpx are the width of the phone frame, which `--rpx` follows on any screen. */
export const rpx: Plugin = {
  postcssPlugin: 'rpx',
  Declaration(declaration) {
    if (declaration.value.includes('rpx'))
      declaration.value = declaration.value.replace(/(-?[\d.]+)rpx\b/g, 'calc(var(--rpx) * $1)')
  },
}

/**
 * The height that a browser's bars leave. Older phones don't know the unit, and would have no height at all. They don't
 * pass over a value that also holds `env` or `var`: what is for newer ones needs a rule of its own.
 */
export const dvh: Plugin = {
  postcssPlugin: 'dvh',
  Once(root, { AtRule }) {
    const found: Declaration[] = []
    root.walkDecls(declaration => void (declaration.value.includes('dvh') && found.push(declaration)))
    for (const declaration of found) {
      const rule = declaration.parent as Rule
      const newer = new AtRule({ name: 'supports', params: '(height: 1dvh)' })
      newer.append(rule.clone({ nodes: [declaration.clone()] }))
      rule.after(newer)
      declaration.value = declaration.value.replaceAll('dvh', 'vh')
    }
  },
}
