import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'

/** Under which names a file keeps answers and lists (`*` stands for an id), and the call that brings each. */
const namesIn = text =>
  [...text.matchAll(/\bkept(?:: '|: `|="`?)([\w-]+(?:\$\{.*?\}[\w-]*)*)['"`]/g)].map(
    ({ 1: name, index }) => ({
      name: name.replace(/\$\{.*?\}/g, '*'),
      call: [...text.slice(Math.max(0, index - 200), index).matchAll(/(?:useQuery\(|:load=")(\w+)\b/g)].at(
        -1,
      )?.[1],
    }),
  )

const src = join(import.meta.dirname, '../src')
let all
const readAll = () =>
  readdirSync(src, { recursive: true })
    .filter(file => /(?<!\.test)\.(ts|vue)$/.test(file))
    .flatMap(file =>
      namesIn(readFileSync(join(src, file), 'utf8')).map(one => ({ ...one, file: join(src, file) })),
    )

/** Lists that keep what they show under one name would show each other's: only the same call may share it. */
export default {
  meta: { type: 'problem' },
  create: context => ({
    Program(node) {
      all ??= readAll()
      for (const { name, call } of namesIn(context.sourceCode.text)) {
        const other = all.find(
          one => one.name === name && one.file !== context.filename && (!call || one.call !== call),
        )
        if (other)
          context.report({ node, message: `"${name}" is kept in ${other.file}, too, by another call.` })
      }
    },
  }),
}
