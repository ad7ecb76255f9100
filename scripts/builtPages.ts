import { existsSync, readdirSync, readFileSync } from 'node:fs'

/** The routes whose page somebody has built. */
export const builtPages = () =>
  readdirSync('src/features')
    .map(name => `src/features/${name}/pages.ts`)
    // Some features only lend their parts to others.
    .filter(file => existsSync(file))
    .flatMap(file => readFileSync(file, 'utf8').match(/(?<=^ {2}')[\w/-]+(?=': )/gm) ?? [])
