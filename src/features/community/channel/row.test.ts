/*
 * Pins down how a row of channels is rearranged and merged, comparing rows as strings of ids.
 */
import { expect, test } from 'vitest'
import { arrange, canBeArranged, rowIds, laidOver } from './row'

const channels = [
  { id: 1, title: '关注' },
  { id: 5, title: '直播', sign: 'weixinzhibo' },
  { id: '8', title: '户外' },
  { id: 17, title: ' ' },
  { id: 9, title: '美食' },
  { id: 8, title: '户外' },
]

test('channels that are not shown keep their places in whatever order the others are put', () => {
  const shown = channels.filter(canBeArranged)
  // Reversed, the movable ids are 8, 9, 8, 1. Around the fixed 5 and 17 they give 8,5,9,17,8,1,
  // and rowIds drops the second 8.
  expect(rowIds(arrange(channels, [...shown].reverse()))).toBe('8,5,9,17,1')
})

// Each case gives the row now, the row before, the member's own and the result.
test.each([
  ['one more and one less, in the new order', '3,1,2,4', '1,2,3', '1,3,5', '3,1,4,5'],
  ['another order, beside what is new', '1,2,4', '1,2,3', '3,2,1', '2,1,4'],
  ['nothing', '3,1', '1,2,3', '1,2,3', '3,1'],
])('a row that has changed elsewhere gets %s', (_, now, before, own, result) => {
  const row = (ids: string) => ids.split(',').map(id => ({ id, title: id }))
  expect(rowIds(laidOver(row(now), row(before), row(own)))).toBe(result)
})
