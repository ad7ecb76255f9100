import { readdirSync, readFileSync } from 'node:fs'
import { expect, test } from 'vitest'

/** Where something is kept: `kept="name"`, `:kept="expression"`, or a call. */
const keeping = /(?<!:)\bkept=".*?"|(?<=:kept=").*?(?=")|\b(kept: |keptUntilLogout|phoneItem).*/g

test('only one place keeps something under a name: a list would begin with what another one has kept', () => {
  const places: Record<string, string[]> = {}
  for (const file of readdirSync('src', { recursive: true, encoding: 'utf8' })) {
    if (!/(?<!\.test)\.(ts|vue)$/.test(file)) continue
    for (const [number, line] of readFileSync(`src/${file}`, 'utf8').split('\n').entries())
      for (const name of line
        .match(keeping)
        ?.join()
        .match(/(?<=['`"])[\w$-][^'`" ]*(?=['`"])/g) ?? [])
        // Whatever stands in a gap, two names of one shape can meet.
        (places[name.replace(/\$\{.*?\}/g, '*')] ??= []).push(`src/${file}:${number + 1}`)
  }
  expect(places).toHaveProperty('grade')
  expect(Object.entries(places).filter(([, { length }]) => length > 1)).toEqual([])
})
