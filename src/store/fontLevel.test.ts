/*
 * Checks how stored values in several forms are read as one of two font levels, and how sizes grow
 * with the level.
 */
import { expect, test } from 'vitest'
import { normalizeFontLevel, useFontLevel } from './fontLevel'

test.each([
  ['large', 'large'],
  [2, 'large'],
  ['2', 'large'],
  ['18px', 'large'],
  [' 16.5 PX', 'large'],
  ['16px', 'normal'],
  [1, 'normal'],
  [0, 'normal'],
  ['', 'normal'],
  [undefined, 'normal'],
  ['huge', 'normal'],
])('font level %j is %s', (value, level) => {
  expect(normalizeFontLevel(value)).toBe(level)
})

// At the large level 26rpx as text is 13px, made even as 14, then 2 more: 16px, so 32rpx. A minus
// sign stays outside the sum.
test.each([
  ['28rpx', '', '28rpx', '32rpx'],
  [14, '', '14px', '16px'],
  ['-10px', '', '-10px', '-12px'],
  ['26rpx', 'text', '28rpx', '32rpx'],
  [13, 'text', '14px', '16px'],
] as const)('size %j %s', (size, mode, normal, large) => {
  const { followSysSize, setFontLevel } = useFontLevel()
  expect(followSysSize(size, mode)).toBe(normal)
  setFontLevel('large')
  expect(followSysSize(size, mode)).toBe(large)
})
