/*
 * Checks the darkening of valid, clamped and malformed colours against exact strings.
 */
import { expect, test } from 'vitest'
import { coverColour } from './coverColour'

// #3a7bd5 is 58, 123, 213, less 20 each; #101010 would give -4 and stops at 0.
test.each([
  ['#3a7bd5', 'rgba(38, 103, 193, 1)'],
  [' FFFFFF ', 'rgba(235, 235, 235, 1)'],
  ['#101010', 'rgba(0, 0, 0, 1)'],
  ['#fff', 'rgba(128, 128, 128, 1)'],
  ['red;background:url(x)', 'rgba(128, 128, 128, 1)'],
  [undefined, 'rgba(128, 128, 128, 1)'],
])('%s is darkened to %s', (colour, darkened) => expect(coverColour(colour)).toBe(darkened))
