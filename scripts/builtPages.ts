import { readdirSync, readFileSync } from 'node:fs'

/** The routes whose page somebody has built. */
export const builtPages = () =>
  readdirSync('src/features', { recursive: true, encoding: 'utf8' })
    .filter(file => /(^|\/)pages\.ts$/.test(file))
    .flatMap(file => readFileSync(`src/features/${file}`, 'utf8').match(/(?<=^ {2}')[\w/-]+(?=': )/gm) ?? [])
