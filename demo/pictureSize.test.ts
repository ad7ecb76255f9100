// @vitest-environment node
import { expect, it } from 'vitest'
import { pictureSize } from './pictureSize'

const start = 'ffd8ffe000104a46494600010100000100010000'
/** Says that the phone was held upright. */
const note = 'ffe100224578696600004d4d002a00000008000101120003000000010006000000000000'
const size = 'ffc0001108019002580301220002110103110100'

// The last row has only 8 bytes, below the 24 that pictureSize asks for, so it gives undefined. In
// the upright row the note must stand before the size, because the search ends at the first size
// it meets.
it.each([
  ['a drawing', '89504e470d0a1a0a0000000d494844520000025800000190', [600, 400]],
  ['a photo', start + size, [600, 400]],
  ['an upright photo, whose pixels lie on their side', start + note + size, [400, 600]],
  ['half a picture', '89504e470d0a1a0a', undefined],
])('knows how large %s is', (_, bytes, expected) =>
  expect(pictureSize(Buffer.from(bytes, 'hex'))).toEqual(expected),
)
