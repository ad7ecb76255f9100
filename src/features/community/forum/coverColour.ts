const grey = 'rgba(128, 128, 128, 1)'

/** The colour over a forum's cover picture: its own, a little darker, so that white letters can be read. */
export function coverColour(colour: unknown) {
  if (typeof colour !== 'string') return grey
  const [, ...pairs] = /^([\da-f]{2})([\da-f]{2})([\da-f]{2})$/i.exec(colour.replace(/[#\s]/g, '')) ?? []
  if (!pairs.length) return grey
  return `rgba(${pairs.map(pair => Math.max(0, parseInt(pair, 16) - 20)).join(', ')}, 1)`
}
