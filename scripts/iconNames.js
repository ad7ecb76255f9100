import { tsImport } from 'tsx/esm/api'

const { glyphNames, outlineOf } = await tsImport('./icons.ts', import.meta.url)

/** The icon set has every icon that the app names. */
export default {
  meta: { type: 'problem' },
  create: context => ({
    Program() {
      const { sourceCode } = context
      for (const { 1: name, index } of sourceCode.text.matchAll(glyphNames))
        if (!outlineOf(name))
          context.report({
            loc: sourceCode.getLocFromIndex(index),
            message: `The icon set has no "${name}".`,
          })
    },
  }),
}
