import type { Plugin } from 'postcss'

/**
 * Writes the usual value of a library's CSS properties wherever they are used, in place of a rule for the root. Such a
 * rule, when it comes with a later page, would make the browser style the whole document anew while the page slides in.
 */
export const fallbacks: Plugin = {
  postcssPlugin: 'fallbacks',
  Once(root, { result }) {
    if (!/\/vant\/es\/(?!style\/)/.test(result.opts.from ?? '')) return
    const usual = new Map<string, string>()
    const complete = (value: string): string =>
      value.replace(/var\((--[\w-]+)\)/g, (use, name: string) => {
        const fallback = usual.get(name)
        return fallback ? `var(${name}, ${complete(fallback)})` : use
      })
    root.walkRules(/^:root/, rule => {
      rule.walkDecls(({ prop, value }) => void usual.set(prop, value))
      rule.remove()
    })
    root.walkDecls(declaration => {
      declaration.value = complete(declaration.value)
    })
  },
}
