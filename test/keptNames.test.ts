import { readdirSync, readFileSync } from 'node:fs'
import { expect, test } from 'vitest'

/** Where something is kept: `kept="name"`, `:kept="expression"`, or a call. */
const keeping = /(?<!:)\bkept=".*?"|(?<=:kept=").*?(?=")|\b(kept: |keptUntilLogout|useNotices|phoneItem).*/g

test('only one file keeps something under a name: a list would begin with what another one has kept', () => {
  const files = readdirSync('src', { recursive: true, encoding: 'utf8' })
  const names = files.flatMap(file => {
    if (!/(?<!\.test)\.(ts|vue)$/.test(file)) return []
    const lines = readFileSync(`src/${file}`, 'utf8').match(keeping) ?? []
    return [...new Set(lines.flatMap(line => line.match(/(?<=['`"])[\w$-][^'`" ]*(?=['`"])/g) ?? []))]
  })
  expect(names).toContain('grade')
  expect(names.filter((name, place) => names.indexOf(name) < place)).toEqual([])
})
