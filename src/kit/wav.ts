/**
 * Lays out a WAV file in memory: 44 bytes of header, then two bytes for each sample, low byte
 * first.
 */
const headerSize = 44

/** One channel of sound, each sample from -1 to 1, as the file that every player knows. */
export function wavOf(samples: Float32Array, rate: number): Blob {
  const bytes = new DataView(new ArrayBuffer(headerSize + samples.length * 2))
  const write = (at: number, text: string) =>
    [...text].forEach((letter, index) => bytes.setUint8(at + index, letter.charCodeAt(0)))
  write(0, 'RIFF')
  // Counts what follows this field: 16,000 samples give 32,036.
  bytes.setUint32(4, bytes.byteLength - 8, true)
  write(8, 'WAVEfmt ')
  bytes.setUint32(16, 16, true)
  bytes.setUint16(20, 1, true) // Not compressed.
  bytes.setUint16(22, 1, true) // Channels.
  bytes.setUint32(24, rate, true)
  bytes.setUint32(28, rate * 2, true)
  bytes.setUint16(32, 2, true)
  bytes.setUint16(34, 16, true)
  write(36, 'data')
  bytes.setUint32(40, samples.length * 2, true)
  // Without the limits, 1.5 would become 49,150, which 16 bits turn into -16,386: a loud crackle.
  samples.forEach((sample, index) =>
    bytes.setInt16(headerSize + index * 2, Math.max(-1, Math.min(1, sample)) * 0x7fff, true),
  )
  return new Blob([bytes], { type: 'audio/wav' })
}
