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
  /** It takes something, or makes an order: a second one would cost members something. */
  once: boolean
}

const files = import.meta.glob<string>(['../src/api/*.ts', '!**/*.test.ts'], {
  query: '?raw',
  import: 'default',
  eager: true,
})
/** The functions of `src/api/call.ts` that make calls: these ask for something, the others only do something. */
const asking = ['get', 'post', 'stored', 'order']
const doing = ['send', 'change', 'once', 'edit']
const costing = ['order', 'once']

type Constants = Map<string, ESTree.Expression>
function constantsIn(program: ESTree.Program) {
  const constants: Constants = new Map()
  new Visitor({
    VariableDeclarator: ({ id, init }) =>
      void (id.type === 'Identifier' && init && constants.set(id.name, init)),
  }).visit(program)
  return constants
}

/** The options of a call. They, or a part of them, may stand in a constant. */
function fieldsOf(options: ESTree.Node, constants: Constants): [name: string, value: ESTree.Node][] {
  if (options.type === 'ObjectExpression')
    return options.properties.flatMap(field =>
      field.type === 'SpreadElement'
        ? fieldsOf(field.argument, constants)
        : field.key.type === 'Identifier'
          ? [[field.key.name, field.value]]
          : [],
    )
  if (options.type === 'TSAsExpression' || options.type === 'TSSatisfiesExpression')
    return fieldsOf(options.expression, constants)
  const known = options.type === 'Identifier' && constants.get(options.name)
  if (known) return fieldsOf(known, constants)
  throw new Error(
    'The demo reads only options that stand beside their call, or in a constant of the same file',
  )
}

function read(maker: string, options: ESTree.Node | undefined, constants: Constants): Declared {
  if (![...asking, ...doing].includes(maker))
    throw new Error(`The demo has to know what calls "${maker}" makes: add it to \`asking\` or \`doing\``)
  const { yes, csrf, judge } = Object.fromEntries(options ? fieldsOf(options, constants) : [])
  const sign = yes?.type === 'Literal' && (yes.value === 'ok' || yes.value === 'code') ? yes.value : 'own'
  return {
    yes: yes && sign,
    onlyDoes: doing.includes(maker) || !!judge,
    csrf: !!csrf,
    once: costing.includes(maker),
  }
}

const parse = (file: string) => parseSync(file, files[file] ?? '').program
/** `list`, for one, comes from there. */
const shared = constantsIn(parse('../src/api/call.ts'))

/**
 * All calls in `src/api`, by their path. The demo site speaks as they expect, and so tries whatever a real one may say;
 * nobody writes it a second time.
 */
export const declared = new Map<string, Declared>()
for (const program of Object.keys(files).map(parse)) {
  const constants = new Map([...shared, ...constantsIn(program)])
  const imported = new Set<string>()
  new Visitor({
    ImportDeclaration({ source, specifiers }) {
      if (source.value === './call') for (const { local } of specifiers) imported.add(local.name)
    },
    CallExpression({ callee, arguments: [path, options] }) {
      if (callee.type !== 'Identifier' || !imported.has(callee.name)) return
      if (path?.type !== 'Literal' || typeof path.value !== 'string') return
      const name = plainPath(path.value)
      const known = declared.get(name)
      const call = read(callee.name, options, constants)
      call.once ||= !!known?.once
      // Where two calls share a path, each must understand its answers.
      declared.set(name, known && known.yes !== call.yes ? { ...known, yes: 'own', once: call.once } : call)
    },
  }).visit(program)
}
