/** Gives pixels (red, green, blue, alpha ...) paler or stronger colours: -100 leaves grey, 100 the purest colour. */
export function saturate(pixels: Uint8ClampedArray, value: number) {
  const changed = new Uint8ClampedArray(pixels)
  for (let at = 0; at < pixels.length; at += 4) {
    const colour = pixels.subarray(at, at + 3)
    const [high, low] = [Math.max(...colour), Math.min(...colour)]
    const middle = (high + low) / 2
    const saturation = (high - low) / (255 - Math.abs(high + low - 255)) || 0
    if (!saturation) continue
    const wanted = saturation + (value < 0 ? saturation : 1 - saturation) * (value / 100)
    colour.forEach((part, index) => {
      changed[at + index] = Math.round(middle + ((part - middle) * wanted) / saturation)
    })
  }
  return changed
}
