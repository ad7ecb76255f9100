/** The first three places wear medals, on a ground of their own. */
export const medals = ['one', 'second', 'three']

const tints = ['#ffe4e5', '#e6e8f7', '#ffefe2']

export function ground(place: number) {
  const tint = tints[place - 1]
  return tint && { background: `linear-gradient(to right, ${tint}, #fff)` }
}
