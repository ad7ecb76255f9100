/*
 * Finds the glyph names in a module's code, looks each up in the icon set and appends a call that
 * hands their outlines to `addGlyphs`. The set is parsed at the first lookup and then kept for all
 * modules. A name without an icon stops the transform with an error.
 */
import { readFileSync } from 'node:fs'
import type { Plugin } from 'vite'

interface IconSet {
  width: number
  icons: Record<string, { body: string; width?: number } | undefined>
  aliases: Record<string, { parent: string } | undefined>
}

const source = 'node_modules/@iconify-json/fluent/icons.json'
let set: IconSet | undefined

export function outlineOf(name: string) {
  set ??= JSON.parse(readFileSync(source, 'utf8')) as IconSet
  const icon = set.icons[set.aliases[name]?.parent ?? name]
  if (!icon) return undefined
  // The space before `d` keeps attributes such as `id="a"` out: `<path id="a" d="M0 0"/>` gives
  // only `M0 0`.
  const paths = [...icon.body.matchAll(/ d="([^"]+)"/g)].map(([, path]) => path)
  return { size: icon.width ?? set.width, paths }
}

/** Server files of the same names end in ".png". */
export const glyphNames = /\bfluent--([a-z0-9-]+)(?![\w.-])/g

/** A module that names glyphs brings their outlines along, so that each page loads only what it draws. */
export const icons: Plugin = {
  name: 'icons',
  transform: {
    filter: { id: { include: /\/src\/[^?]+\.(vue|ts)(\?|$)/, exclude: /type=style/ }, code: /\bfluent--/ },
    handler(code) {
      const names = new Set([...code.matchAll(glyphNames)].map(([, name = '']) => name))
      // The filter also lets `fluent--home.png` through, which `glyphNames` rejects for its dot;
      // such a module stays as it is.
      if (!names.size) return
      const glyphs = [...names].map(name => {
        const outline = outlineOf(name)
        return outline ? [`fluent--${name}`, outline] : this.error(`The icon set has no "${name}"`)
      })
      const added = JSON.stringify(Object.fromEntries(glyphs))
      return {
        code: `${code}\nimport { addGlyphs } from '@/ui/pictures/glyphs'\naddGlyphs(${added})\n`,
        map: null,
      }
    },
  },
}
