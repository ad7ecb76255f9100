import { type ESTree, parseSync, Visitor } from 'vite'
import { plainPath } from './call'

/** What the app says of a call where it declares it. */
export interface Declared {
  /** The sign by which it knows a yes. "own": a field or a text of this call's answer decides. */
  yes?: 'ok' | 'code' | 'own'
  /** It only does something: its yes may bring nothing. */
  onlyDoes: boolean
  /** It comes with a token that is good for one call. */
  csrf: boolean
}

const files = import.meta.glob<string>(['../src/api/*.ts', '!**/*.test.ts'], {
  query: '?raw',
  import: 'default',
  eager: true,
})
const makers = ['get', 'post', 'send', 'change', 'order', 'once', 'stored']

function read(options: ESTree.Argument | undefined, maker: string): Declared {
  const fields = options?.type === 'ObjectExpression' ? options.properties : []
  const valueOf = (name: string) => {
    const field = fields.find(
      field => field.type === 'Property' && field.key.type === 'Identifier' && field.key.name === name,
    )
    return field?.type === 'Property' ? field.value : undefined
  }
  const yes = valueOf('yes')
  const sign = yes?.type === 'Literal' && (yes.value === 'ok' || yes.value === 'code') ? yes.value : 'own'
  return {
    yes: yes && sign,
    onlyDoes: ['send', 'change', 'once'].includes(maker),
    csrf: valueOf('csrf') !== undefined,
  }
}

/**
 * All calls in `src/api`, by their path. The demo site speaks as they expect, and so tries whatever a real one may say;
 * nobody writes it a second time.
 */
export const declared = new Map<string, Declared>()
for (const [file, text] of Object.entries(files))
  new Visitor({
    CallExpression({ callee, arguments: [path, options] }) {
      if (callee.type !== 'Identifier' || !makers.includes(callee.name)) return
      if (path?.type !== 'Literal' || typeof path.value !== 'string') return
      const name = plainPath(path.value)
      const known = declared.get(name)
      const call = read(options, callee.name)
      // Where two calls share a path, each must understand its answers.
      declared.set(name, known && known.yes !== call.yes ? { ...known, yes: 'own' } : call)
    },
  }).visit(parseSync(file, text).program)
