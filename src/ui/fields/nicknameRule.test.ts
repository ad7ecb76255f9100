/*
 * Checks names against both the permitted signs and a length of 2 to 8; digits alone don't pass.
 */
import { expect, test } from 'vitest'
import { fitsNickname } from './nicknameRule'

test.each([
  ['小鹿', true],
  ['小鹿-2_b', true],
  ['林间小鹿林间小鹿', true],
  ['鹿', false],
  ['林间小鹿林间小鹿二', false],
  ['2026', false],
  ['小 鹿', false],
  ['小鹿。', false],
  ['小鹿🦌', false],
])('the name %s', (name, fits) => {
  expect(fitsNickname(name, { least: 2, most: 8 })).toBe(fits)
})
