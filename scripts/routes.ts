import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { routes } from '../src/app/routes'

/** Lists the routes whose page nobody has built yet. */
const built = readdirSync('src/features')
  .map(name => `src/features/${name}/pages.ts`)
  // Some features only lend their parts to others.
  .filter(file => existsSync(file))
  .flatMap(file => readFileSync(file, 'utf8').match(/(?<=')[\w/-]+(?=': \(\))/g) ?? [])

const all = Object.keys(routes)
const unknown = built.filter(path => !routes[path])
if (unknown.length) throw new Error(`Pages without a route: ${unknown.join(', ')}`)
for (const path of all.filter(path => !built.includes(path))) console.log(path)
console.log(`${all.length} routes, ${built.length} built`)
