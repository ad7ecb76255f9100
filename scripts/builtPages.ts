import { readdirSync, readFileSync } from 'node:fs'

/** The addresses of all pages but the tabs. */
export const builtPages = () =>
  readdirSync('src/features', { recursive: true, encoding: 'utf8' })
    .filter(file => /(^|\/)pages\.ts$/.test(file))
    .flatMap(
      file =>
        readFileSync(`src/features/${file}`, 'utf8').match(
          /(?<=^ {2,4}')[\w/-]+(?=': (?!\{\s*title: '.*',\s*tab:))/gm,
        ) ?? [],
    )
