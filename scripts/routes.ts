import { routes } from '../src/app/routes'
import { builtPages } from './builtPages'

/** Lists the routes whose page nobody has built yet. */
const built = builtPages()
const all = Object.keys(routes)
const unknown = built.filter(path => !routes[path])
if (unknown.length) throw new Error(`Pages without a route: ${unknown.join(', ')}`)
for (const path of all.filter(path => !built.includes(path))) console.log(path)
console.log(`${all.length} routes, ${built.length} built`)
