/** Whether a photo was taken with the phone upright: then its pixels lie on their side, and a note says so. */
function isTurned(note: Buffer) {
  const tiff = note.subarray(6)
  if (tiff.length < 10) return false
  const isLittle = tiff.toString('latin1', 0, 2) === 'II'
  const read = (at: number) => (isLittle ? tiff.readUInt16LE(at) : tiff.readUInt16BE(at))
  for (let at = 10; at + 12 <= tiff.length && at < 10 + read(8) * 12; at += 12)
    if (read(at) === 0x0112) return read(at + 8) > 4
  return false
}

/** The width and height of a picture; nothing when its kind isn't known here. */
export function pictureSize(file: Buffer): [width: number, height: number] | undefined {
  if (file.length < 24) return
  const start = file.toString('latin1', 0, 4)
  if (start === '\x89PNG') return [file.readUInt32BE(16), file.readUInt32BE(20)]
  if (start === 'GIF8') return [file.readUInt16LE(6), file.readUInt16LE(8)]
  if (!start.startsWith('\xff\xd8')) return
  let turned = false
  for (let at = 2; at + 9 < file.length; at += 2 + file.readUInt16BE(at + 2)) {
    const kind = file.readUInt8(at + 1)
    if (kind === 0xe1 && file.toString('latin1', at + 4, at + 8) === 'Exif')
      turned = isTurned(file.subarray(at + 4, at + 2 + file.readUInt16BE(at + 2)))
    if (kind < 0xc0 || kind > 0xcf || [0xc4, 0xc8, 0xcc].includes(kind)) continue
    const [height, width] = [file.readUInt16BE(at + 5), file.readUInt16BE(at + 7)]
    return turned ? [height, width] : [width, height]
  }
}
