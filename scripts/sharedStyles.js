import { readFileSync } from 'node:fs'
import selectorParser from 'postcss-selector-parser'
import { pathOf, selectorsOf } from './scopedStyles.js'

/** The classes that an element has when a part of a selector fits it. */
const classesIn = nodes =>
  nodes.flatMap(node =>
    node.type === 'class'
      ? node.value
      : /^:(is|where)$/.test(node.value)
        ? node.nodes.flatMap(({ nodes }) => classesIn(nodes))
        : [],
  )

/** A class in a selector that any component may have for itself. */
function strangerIn(selector) {
  let isShared = false
  const parts = selectorParser()
    .astSync(selector)
    .first.split(({ type }) => type === 'combinator')
  for (const part of parts) {
    const classes = classesIn(part)
    isShared ||= classes.some(name => name.startsWith('kyv-'))
    if (!isShared && classes.length) return classes[0]
    isShared &&= part.at(-1).value?.trim() === '>'
  }
}

/**
 * A style without a scope reaches every page, as that of `index.html` does. So its classes begin with "kyv-", which
 * components use on purpose; others stand on the same element, or right in it.
 */
export default {
  meta: { type: 'problem' },
  create(context) {
    const code = context.sourceCode
    const text = code.getText()
    const check = (style, loc) => {
      for (const { selector, offset } of selectorsOf(style)) {
        const name = strangerIn(selector)
        if (name)
          context.report({
            loc: loc ?? code.getLocFromIndex(offset),
            message: `"${selector}" is for every "${name}" on any page: begin its name with "kyv-".`,
          })
      }
    }
    const checkFile = (address, { loc }) =>
      check(readFileSync(pathOf(context.filename, address), 'utf8'), loc)

    const visit = node => {
      if (node.rawName !== 'style') return node.children?.forEach(visit)
      const attributes = node.startTag.attributes.map(({ key, value }) => [key.name, value?.value ?? true])
      const { scoped, src } = Object.fromEntries(attributes)
      if (scoped) return
      if (src) return checkFile(src, node)
      const [start, end] = [node.startTag.range[1], node.endTag.range[0]]
      // Spaces in place of all before it keep the places in the file.
      check(' '.repeat(start) + text.slice(start, end))
    }
    const document = code.parserServices.getDocumentFragment?.()
    if (document) visit(document)

    return {
      ImportDeclaration(node) {
        const { value } = node.source
        // Libraries have names of their own for theirs.
        if (/^(@\/|\.).*\.css$/.test(value)) checkFile(value, node)
      },
    }
  },
}
