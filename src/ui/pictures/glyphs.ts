interface Glyph {
  /** Side of the square that it was drawn in. */
  size: number
  paths: string[]
}

/** Outlines by name; the build adds those that the loaded modules name. */
export const glyphs: Record<string, Glyph | undefined> = {}

export const addGlyphs = (named: Record<string, Glyph>) => void Object.assign(glyphs, named)
