/** The same text always gives the same numbers, so a picture never changes between two loads. */
export function randomFrom(text: string) {
  // Hashes the text letter by letter, so their order counts, too. The spread splits by code point,
  // but `charCodeAt(0)` takes just the first unit of each, so emoji that share it start alike.
  let state = [...text].reduce((sum, letter) => Math.imul(sum ^ letter.charCodeAt(0), 16777619), 2166136261)
  /** From `low` up to `high`. */
  return (low = 0, high = 1) => {
    // The sum may leave the 32-bit range, but it stays exact, and the next `^` or `>>>` wraps it
    // again.
    state = Math.imul(state ^ (state >>> 15), 2246822507) + 0x9e3779b9
    const mixed = Math.imul(state ^ (state >>> 13), 3266489909)
    // `>>> 0` makes the bits unsigned, so the share is at least 0 and below 1: a share of 0.5
    // between 10 and 20 gives 15.
    return low + (((mixed ^ (mixed >>> 16)) >>> 0) / 2 ** 32) * (high - low)
  }
}

export type Random = ReturnType<typeof randomFrom>

/**
 * The list must not be empty: the cast hides the undefined that index 0 would then give.
 */
export const pick = <Item>(random: Random, list: readonly Item[]) =>
  list[Math.floor(random(0, list.length))] as Item

export const times = (count: number, draw: (index: number) => string) =>
  Array.from({ length: count }, (_, i) => draw(i)).join('')

/**
 * Reads the pairs behind the "#", so all six digits are needed; "#fff" would end in NaN.
 */
const channels = (colour: string) => [1, 3, 5].map(start => parseInt(colour.slice(start, start + 2), 16))

/** Between two "#rrggbb" colours. */
export function mix(from: string, to: string, share: number) {
  const end = channels(to)
  // Share 0 keeps `from` and 1 gives `to`. Halfway from 0 to 255 is 127.5, rounded to 128 and
  // written as 80.
  const mixed = channels(from).map((value, i) => Math.round(value + ((end[i] ?? 0) - value) * share))
  return `#${mixed.map(value => value.toString(16).padStart(2, '0')).join('')}`
}

/** Fills the whole canvas from top to bottom. */
export function gradient(id: string, colours: readonly string[], y = 0, height = 1200) {
  // Spreads the stops evenly, three colours at 0, 0.5 and 1. A single colour would divide 0 by 0,
  // so there must be two or more.
  const stops = colours.map(
    (colour, i) => `<stop offset="${i / (colours.length - 1)}" stop-color="${colour}"/>`,
  )
  return `<linearGradient id="${id}" x2="0" y2="1">${stops.join('')}</linearGradient><rect y="${y}" width="1200" height="${height}" fill="url(#${id})"/>`
}

export const circle = (x: number, y: number, r: number, fill: string, more = '') =>
  `<circle cx="${x.toFixed(1)}" cy="${y.toFixed(1)}" r="${r.toFixed(1)}" fill="${fill}" ${more}/>`

export const shape = (path: string, fill: string, more = '') => `<path d="${path}" fill="${fill}" ${more}/>`

export const line = (path: string, stroke: string, width: number, more = '') =>
  `<path d="${path}" fill="none" stroke="${stroke}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round" ${more}/>`

export const box = (
  x: number,
  y: number,
  width: number,
  height: number,
  fill: string,
  radius = 0,
  more = '',
) =>
  `<rect x="${x.toFixed(1)}" y="${y.toFixed(1)}" width="${width.toFixed(1)}" height="${height.toFixed(1)}" rx="${radius}" fill="${fill}" ${more}/>`

/** Soft light around a point. */
export const glow = (id: string, x: number, y: number, r: number, colour: string, strength = 0.9) =>
  `<radialGradient id="${id}"><stop stop-color="${colour}" stop-opacity="${strength}"/><stop offset="1" stop-color="${colour}" stop-opacity="0"/></radialGradient>${circle(x, y, r, `url(#${id})`)}`

/** A broken outline of rocks from edge to edge, closed at the bottom. */
export function ridge(random: Random, y: number, height: number, fill: string, more = '') {
  let points = [random(-0.5, 0.5), random(0.2, 1), random(-0.5, 0.5), random(0.2, 1), random(-0.5, 0.5)]
  // Each round puts a midpoint into every gap, so 5 points become 9, 17, 33, 65 and 129. The
  // shifts shrink by about half each time: big peaks first, small cracks last.
  for (let rough = 0.42; points.length < 129; rough *= 0.52)
    points = points.flatMap((point, i) => {
      const next = points[i + 1]
      return next === undefined ? [point] : [point, (point + next) / 2 + random(-rough, rough)]
    })
  const step = 1200 / (points.length - 1)
  const outline = points.map((point, i) => `${(i * step).toFixed(0)} ${(y - point * height).toFixed(0)}`)
  return shape(`M0 1200L${outline.join('L')}L1200 1200Z`, fill, more)
}

/** A rounded hill line from edge to edge, closed at the bottom. */
export function hill(random: Random, y: number, height: number, fill: string, more = '') {
  const [a, b, c] = [random(-1, 1) * height, random(-1, 1) * height, random(-1, 1) * height]
  // S mirrors the control point before it, (500, y + b) to (900, y + c - b), so the line has no
  // kink at x 700.
  return shape(
    `M0 1200V${y + a}C300 ${y - b - height} 500 ${y + b} 700 ${y + c / 2}S1050 ${y - a} 1200 ${y + c}V1200Z`,
    fill,
    more,
  )
}
