import type { Plugin } from 'postcss'

/**
 * Styles of a component that come later than the start and set properties on the root would have the browser style
 * the whole document anew, while a page slides in: here each use of a property brings its usual value along.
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
