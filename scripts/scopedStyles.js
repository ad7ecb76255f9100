import { existsSync, readFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import postcss from 'postcss'
import selectorParser from 'postcss-selector-parser'
import { parse } from 'vue/compiler-sfc'

const source = join(import.meta.dirname, '../src')
export const pathOf = (from, address) =>
  address.startsWith('@/') ? join(source, address.slice(2)) : join(dirname(from), address)

/** Whether a tag draws nothing of its own around its content. */
const isSeeThrough = name => /^(template|transition|keep-?alive|suspense|teleport)$/i.test(name)

/** The file of a component that an `index.ts` hands on. */
function handedOn(index, name) {
  const file = [`${index}.ts`, join(index, 'index.ts')].find(existsSync)
  const [, address] =
    (file && new RegExp(`default as ${name}\\b[^}]*} from '([^']+)'`).exec(readFileSync(file, 'utf8'))) || []
  return address && pathOf(file, address)
}

/** The components that a script names, with their files; those of libraries have none. */
const componentsOf = (script, file) =>
  new Map(
    [...script.matchAll(/^import (?:(\w+)|\{([^}]+)\}) from '([^']+)'/gm)].flatMap(
      ([, one, several, address]) => {
        if (one) return [[one, pathOf(file, address)]]
        const names = several.split(',').map(name => name.trim())
        return names.map(name => [
          name,
          /^[@.]/.test(address) ? handedOn(pathOf(file, address), name) : undefined,
        ])
      },
    ),
  )

const knownRoots = new Map()
/** Finds a class in the text of an attribute. */
const named = name => new RegExp(`(?<![\\w-])${name}(?![\\w-])`)

/** What the outermost element of a component may be, and its classes: the styles of whoever uses the component reach it. */
function rootsOf(file) {
  if (!file || !existsSync(file)) return [{ tag: 'div', classes: '' }]
  const known = knownRoots.get(file)
  if (known) return known
  knownRoots.set(file, [])
  const { template, scriptSetup } = parse(readFileSync(file, 'utf8')).descriptor
  const components = componentsOf(scriptSetup?.content ?? '', file)
  const outermost = nodes => {
    const elements = nodes.filter(({ type }) => type === 1)
    const isOne = elements.slice(1).every(({ props }) => props.some(({ name }) => /^else/.test(name)))
    return isOne ? elements.flatMap(rootsOfNode) : []
  }
  const rootsOfNode = ({ tag, children, props }) => {
    if (/^teleport$/i.test(tag) || props.some(({ name }) => name === 'for')) return []
    if (isSeeThrough(tag)) return outermost(children)
    const own = props.filter(({ name }) => name === 'class').map(({ value }) => value.content)
    const roots = components.has(tag) ? rootsOf(components.get(tag)) : [{ tag, classes: '' }]
    return roots.map(({ tag, classes }) => ({ tag, classes: [classes, ...own].join(' ') }))
  }
  const roots = outermost(template?.ast?.children ?? [])
  knownRoots.set(file, roots)
  return roots
}

/** The selectors of a style, nested ones written out, each with its place. */
export function selectorsOf(style) {
  const found = []
  const visit = (node, outer) => {
    for (const child of node.nodes ?? []) {
      if (child.type === 'atrule' && !/keyframes|font-face/.test(child.name)) visit(child, outer)
      if (child.type !== 'rule') continue
      const whole = outer.flatMap(above =>
        child.selectors.map(own =>
          own.includes('&') ? own.replaceAll('&', above) : `${above} ${own}`.trim(),
        ),
      )
      found.push(...whole.map(selector => ({ selector, offset: child.source.start.offset })))
      visit(child, whole)
    }
  }
  visit(postcss.parse(style), [''])
  return found
}

/**
 * A scoped rule also reaches the outermost element of a component that stands there: one for a bare tag, or for a class
 * that the component itself has. Those that begin with "kyv-" are shared, and mean the same everywhere.
 */
export default {
  meta: { type: 'problem' },
  create(context) {
    const code = context.sourceCode
    const text = code.getText()
    const document = code.parserServices.getDocumentFragment?.()
    if (!document) return {}
    const top = document.children.filter(({ type }) => type === 'VElement')
    const template = top.find(({ rawName }) => rawName === 'template')
    const script = top.find(({ rawName }) => rawName === 'script')
    const components = componentsOf(script ? text.slice(...script.range) : '', context.filename)

    const elements = []
    const collect = node => {
      if (node.type !== 'VElement') return
      if (node !== template) elements.push(node)
      node.children.forEach(collect)
    }
    if (template) collect(template)

    const isComponent = ({ rawName }) => components.has(rawName)
    const rootsIn = element => (isComponent(element) ? rootsOf(components.get(element.rawName)) : [])
    const tagsOf = element =>
      isComponent(element) ? rootsIn(element).map(({ tag }) => tag) : [element.rawName]
    const isClassOf = (element, name) =>
      element.startTag.attributes.some(
        ({ range }) => /^:?class=/.test(text.slice(...range)) && named(name).test(text.slice(...range)),
      )
    /** Whether the component itself, and not this page, gives its outermost element a class. */
    const isOwnClassOf = (element, name) =>
      !isClassOf(element, name) && rootsIn(element).some(({ classes }) => named(name).test(classes))
    const parentOf = ({ parent }) =>
      parent === template || parent.type !== 'VElement'
        ? undefined
        : isSeeThrough(parent.rawName)
          ? parentOf(parent)
          : parent
    const besides = element => element.parent.children.filter(({ type }) => type === 'VElement')

    const fits = (element, part) => {
      if (part.type === 'tag') return tagsOf(element).includes(part.value)
      if (part.type === 'class') return isClassOf(element, part.value) || isOwnClassOf(element, part.value)
      if (part.value === ':first-child') return besides(element)[0] === element
      if (part.value === ':last-child') return besides(element).at(-1) === element
      if (part.value !== ':not' && part.value !== ':is') return true
      const isAmong = part.nodes.some(({ nodes }) => nodes.every(inner => fits(element, inner)))
      return isAmong === (part.value === ':is')
    }
    /** Whether an element can stand where the parts of a selector say, read from its end. */
    const stands = (element, parts) => {
      const at = parts.findLastIndex(({ type }) => type === 'combinator')
      if (!parts.slice(at + 1).every(part => fits(element, part))) return false
      if (at < 0) return true
      const before = parts.slice(0, at)
      const how = parts[at].value.trim()
      if (how === '+' || how === '~') {
        const others = besides(element)
        const earlier = others.slice(0, others.indexOf(element))
        // An element that is repeated comes after itself.
        if (element.startTag.attributes.some(({ key }) => key.name.name === 'for')) earlier.push(element)
        return earlier.some(other => stands(other, before))
      }
      let above = parentOf(element)
      if (how === '>') return !!above && stands(above, before)
      for (; above; above = parentOf(above)) if (stands(above, before)) return true
      return false
    }

    for (const style of top.filter(({ rawName }) => rawName === 'style')) {
      const { scoped, src } = Object.fromEntries(
        style.startTag.attributes.map(({ key, value }) => [key.name, value?.value ?? true]),
      )
      if (!scoped) continue
      const start = style.startTag.range[1]
      const rules = src
        ? readFileSync(pathOf(context.filename, src), 'utf8')
        : text.slice(start, style.endTag.range[0])
      for (const { selector, offset } of selectorsOf(rules)) {
        if (/\*\s*[+~]\s*\*/.test(selector))
          context.report({
            loc: code.getLocFromIndex(src ? style.range[0] : start + offset),
            message: `"${selector}" has the browser style everything anew whenever something comes or goes: name what is meant by a class.`,
          })
        if (/:deep|:slotted|:global/.test(selector)) continue
        const parts = selectorParser().astSync(selector).first.nodes
        const last = parts.slice(parts.findLastIndex(({ type }) => type === 'combinator') + 1)
        const classes = last.filter(({ type }) => type === 'class')
        // A style with a file of its own is for several components.
        if (classes.length ? src : !last.some(({ type }) => type === 'tag')) continue
        const reached = elements.find(
          element =>
            isComponent(element) &&
            stands(element, parts) &&
            classes.every(({ value }) => !value.startsWith('kyv-') && isOwnClassOf(element, value)),
        )
        if (reached)
          context.report({
            loc: code.getLocFromIndex(src ? style.range[0] : start + offset),
            message: `"${selector}" reaches into <${reached.rawName}> (line ${reached.loc.start.line}): name what is meant by a class of its own.`,
          })
      }
    }
    return {}
  },
}
