import { expect, test } from 'vitest'
import { arrange, canBeArranged, idsOf } from './row'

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
  expect(idsOf(arrange(channels, [...shown].reverse()))).toBe('8,5,9,17,1')
})
