// Checks the types of the whole project, templates included, as vue-tsc does, and six things more. No number from the
// back end is used as it came: "0" is true, and "1" isn't 1. Ids are compared as texts, since an address holds them so.
// No text says "undefined" where something is missing. Posts and comments that the phone has kept are those that all
// pages share. Every page is known, and has an address of its own. What two files export has two names.
import { readFileSync } from 'node:fs'
import { proxyCreateProgram } from '@volar/typescript'
import { createParsedCommandLine, createVueLanguagePlugin } from '@vue/language-core'
import ts from 'typescript'

const { SyntaxKind: Kind } = ts
const comparisons = [
  Kind.EqualsEqualsEqualsToken,
  Kind.ExclamationEqualsEqualsToken,
  Kind.LessThanToken,
  Kind.LessThanEqualsToken,
  Kind.GreaterThanToken,
  Kind.GreaterThanEqualsToken,
]

const bare = (node: ts.Expression): ts.Expression =>
  ts.isParenthesizedExpression(node) ? bare(node.expression) : node

const isPredicate = ({ parent, body }: ts.ArrowFunction) =>
  !ts.isBlock(body) &&
  ts.isCallExpression(parent) &&
  ts.isPropertyAccessExpression(parent.expression) &&
  /^(filter|some|every|find(Last)?(Index)?)$/.test(parent.expression.name.text)

/** What stands inside `String(…)`; anything else as it is. */
const textOf = (node: ts.Expression) =>
  (ts.isCallExpression(node) && node.expression.getText() === 'String' && node.arguments[0]) || node

/** The expressions whose value `node` tests or compares. */
function testedBy(node: ts.Node): ts.Expression[] {
  if (ts.isIfStatement(node) || ts.isWhileStatement(node) || ts.isSwitchStatement(node))
    return [node.expression]
  if (ts.isConditionalExpression(node)) return [node.condition]
  if (ts.isPrefixUnaryExpression(node) && node.operator === Kind.ExclamationToken) return [node.operand]
  if (ts.isCallExpression(node) && node.expression.getText() === 'Boolean') return [...node.arguments]
  // `posts.filter(post => post.flag)`
  if (ts.isArrowFunction(node) && isPredicate(node)) return [bare(node.body as ts.Expression)]
  // `:class="{ on: flag }"`
  if (ts.isPropertyAssignment(node) && node.name.getText() === 'class') {
    const value = bare(node.initializer)
    const choices: ts.Expression[] = ts.isArrayLiteralExpression(value) ? [...value.elements] : [value]
    return choices
      .filter(ts.isObjectLiteralExpression)
      .flatMap(({ properties }) => properties.filter(ts.isPropertyAssignment))
      .map(({ initializer }) => initializer)
  }
  if (!ts.isBinaryExpression(node)) return []
  const { left, right, operatorToken } = node
  if ([Kind.AmpersandAmpersandToken, Kind.BarBarToken].includes(operatorToken.kind)) return [left]
  const isAbsent = (side: ts.Expression) => ['null', 'undefined', 'false'].includes(side.getText())
  return comparisons.includes(operatorToken.kind) && ![left, right].some(isAbsent) ? [left, right] : []
}

/** Whether nobody reads a text: it is a key, or one side of a comparison. */
function isForNobody(text: ts.Node): boolean {
  const { parent } = text
  if (ts.isParenthesizedExpression(parent) || ts.isArrowFunction(parent)) return isForNobody(parent)
  return ts.isPropertyAssignment(parent)
    ? parent.name.getText() === 'key'
    : ts.isBinaryExpression(parent) && comparisons.includes(parent.operatorToken.kind)
}

/** Whether a value is a post or comment, or holds one: of each there is one record for all pages. */
function holdsShared(type: ts.Type, checker: ts.TypeChecker, depth = 3): boolean {
  const within = (one: ts.Type) => holdsShared(one, checker, depth)
  if (type.isUnionOrIntersection()) return type.types.some(within)
  if (checker.isArrayType(type)) return checker.getTypeArguments(type as ts.TypeReference).some(within)
  if (['PostRecord', 'CommentRecord'].includes(type.symbol?.name)) return true
  if (type.isClassOrInterface() && checker.getBaseTypes(type).some(within)) return true
  return (
    depth > 0 &&
    !!(type.flags & ts.TypeFlags.Object) &&
    type.getProperties().some(property => holdsShared(checker.getTypeOfSymbol(property), checker, depth - 1))
  )
}

/** The file that has the page at each address. */
const pageTables = new Map<string, string>()
/** The file that exports each name. */
const exporters = new Map<string, string>()
const listedPages = readFileSync('src/app/allPages.ts', 'utf8')

function misreadings(program: ts.Program, file: ts.SourceFile): ts.Diagnostic[] {
  if (!/\/src\/(?!.*\.(test|journey)\.ts$)/.test(file.fileName)) return []
  const checker = program.getTypeChecker()
  const isRaw = (type: ts.Type): boolean =>
    type.isUnion()
      ? type.types.some(isRaw)
      : type.getProperties().some(({ name }) => name.startsWith('__@raw@'))
  const has = (type: ts.Type, flag: ts.TypeFlags): boolean =>
    type.isUnion() ? type.types.some(one => has(one, flag)) : !!(type.flags & flag)
  const isText = (type: ts.Type) => has(type, ts.TypeFlags.String) && !has(type, ts.TypeFlags.Number)
  const isId = (type: ts.Type) => has(type, ts.TypeFlags.String) && has(type, ts.TypeFlags.Number)
  const mixesIds = (node: ts.Node) => {
    if (!ts.isBinaryExpression(node) || !comparisons.slice(0, 2).includes(node.operatorToken.kind))
      return false
    const sides = [node.left, node.right].map(side => checker.getTypeAtLocation(textOf(side)))
    return sides.some(isText) && sides.some(isId)
  }
  /** `{ kept }` without `share`, in a call for a list or an answer with posts or comments. */
  function showsOwnCopy(node: ts.Node) {
    if (!ts.isObjectLiteralExpression(node) || !ts.isCallExpression(node.parent)) return false
    const names = node.properties.map(({ name }) => name?.getText())
    if (!names.includes('kept') || names.includes('share')) return false
    const parameter = checker.getResolvedSignature(node.parent)?.parameters[
      node.parent.arguments.indexOf(node)
    ]
    const kept = parameter && checker.getTypeOfSymbolAtLocation(parameter, node).getProperty('kept')
    const copies = kept && checker.getTypeOfSymbolAtLocation(kept, node)
    return (copies?.isUnion() ? copies.types : [])
      .flatMap(type => type.getCallSignatures())
      .some(copy =>
        checker
          .getTypeArguments(copy.getReturnType() as ts.TypeReference)
          .some(value => holdsShared(value, checker)),
      )
  }
  const found: ts.Diagnostic[] = []
  const complain = (messageText: string) => (node: ts.Node) =>
    found.push({
      file,
      start: node.getStart(file),
      length: node.getWidth(file),
      category: ts.DiagnosticCategory.Error,
      code: 0,
      messageText,
    })
  const [, feature] = /\/src\/(features\/.*\/pages)\.ts$/.exec(file.fileName) ?? []
  if (feature && !listedPages.includes(`'@/${feature}'`))
    complain(`Add '@/${feature}' to the list in src/app/allPages.ts, or no link to these pages compiles.`)(
      file,
    )
  for (const [name, { declarations: [declared] = [] }] of checker.getSymbolAtLocation(file)?.exports ?? []) {
    if (!declared || /^(default$|__)/.test(String(name)) || ts.isExportSpecifier(declared)) continue
    const other = exporters.get(String(name)) ?? file.fileName
    if (other !== file.fileName) complain(`${other} exports something else under this name.`)(declared)
    exporters.set(String(name), other)
  }
  const visit = (node: ts.Node) => {
    if (feature && ts.isPropertyAssignment(node) && ts.isStringLiteral(node.name)) {
      const other = pageTables.get(node.name.text) ?? feature
      if (other !== feature) complain(`${other}.ts has a page at this address, too.`)(node.name)
      pageTables.set(node.name.text, other)
    }
    testedBy(node)
      .filter(tested => isRaw(checker.getTypeAtLocation(tested)))
      .forEach(
        complain('The back end may have sent this number as a text: read it with isOn, Number or amountOf.'),
      )
    if (mixesIds(node)) complain('An id may be a number or its text: compare it with isSameId.')(node)
    if (showsOwnCopy(node))
      complain('Posts and comments that the phone has kept are old: `share` gives those of all pages.')(node)
    if (ts.isTemplateExpression(node) && !isForNobody(node))
      node.templateSpans
        .map(({ expression }) => expression)
        .filter(part => has(checker.getTypeAtLocation(part), ts.TypeFlags.Undefined))
        .forEach(complain('Where this is missing, the text would say "undefined".'))
    ts.forEachChild(node, visit)
  }
  visit(file)
  return found
}

/** Adds the findings of this script to the compiler's, so that those in templates are told at their places, too. */
function createStrictProgram(options: ts.CreateProgramOptions) {
  const program = ts.createProgram(options)
  const { getSemanticDiagnostics } = program
  program.getSemanticDiagnostics = (file, token) => [
    ...getSemanticDiagnostics(file, token),
    ...(file ? [file] : program.getSourceFiles()).flatMap(one => misreadings(program, one)),
  ]
  return program
}

const config = `${process.cwd()}/tsconfig.json`
const { vueOptions } = createParsedCommandLine(ts, ts.sys, config)
const vueFiles = { extension: 'vue', isMixedContent: true, scriptKind: ts.ScriptKind.Deferred }
const { fileNames, options, errors } = ts.parseJsonConfigFileContent(
  ts.readConfigFile(config, ts.sys.readFile).config,
  ts.sys,
  process.cwd(),
  { noEmit: true },
  config,
  undefined,
  [vueFiles],
)
const createVueProgram = proxyCreateProgram(ts, createStrictProgram as typeof ts.createProgram, () => ({
  languagePlugins: [createVueLanguagePlugin(ts, options, vueOptions)],
}))
const program = createVueProgram({ rootNames: fileNames, options, host: ts.createCompilerHost(options) })
const problems = [...errors, ...ts.getPreEmitDiagnostics(program)]
const host = {
  getCurrentDirectory: process.cwd,
  getNewLine: () => '\n',
  getCanonicalFileName: (name: string) => name,
}
const format = process.stdout.isTTY ? ts.formatDiagnosticsWithColorAndContext : ts.formatDiagnostics
console.log(format(problems, host))
process.exit(problems.length ? 1 : 0)
