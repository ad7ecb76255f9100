import { dirname, join, relative } from 'node:path'

/** Lowest first: each may use only itself and what stands before it. */
const layers = ['kit', 'api', 'store', 'ui', 'features', 'app', 'root']
const wings = ['site', 'shop', 'community', 'members']

/** Where a file of `src` lies: ['features', 'shop', 'payment', 'index']; what is in no folder: ['root', 'main']. */
function placeOf(file) {
  const place = relative(join(import.meta.dirname, '../src'), file).split('/')
  return place.length > 1 ? place : ['root', ...place]
}

/** What is wrong with one file of `src` using another, if anything. */
function objection(user, used) {
  const [layer, wing, feature] = placeOf(user)
  const [usedLayer, usedWing, usedFeature, ...inside] = placeOf(used)
  if (layers.indexOf(usedLayer) > layers.indexOf(layer))
    return `${layer} lies below ${usedLayer}: take what you need as a handler registered at start.`
  if (usedLayer !== 'features' || (wing === usedWing && feature === usedFeature)) return
  if (layer === 'features' && wings.indexOf(usedWing) > wings.indexOf(wing))
    return `${wing} lies below ${usedWing}: what both need belongs into a lower wing or into src/ui.`
  if (inside.length && inside.join() !== 'pages') return 'Use another feature through its index.ts.'
}

/** Holds the order in which the layers of `src`, and the wings of `src/features`, stand on each other. */
export default {
  meta: { type: 'problem' },
  create(context) {
    const check = ({ source }) => {
      if (!source || !/^(@\/|\.)/.test(source.value)) return
      const used = source.value.startsWith('@/')
        ? join(import.meta.dirname, '../src', source.value.slice(2))
        : join(dirname(context.filename), source.value)
      const message = objection(context.filename, used)
      if (message) context.report({ node: source, message })
    }
    return {
      ImportDeclaration: check,
      ImportExpression: check,
      ExportNamedDeclaration: check,
      ExportAllDeclaration: check,
    }
  },
}
