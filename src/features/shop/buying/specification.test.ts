import { expect, test } from 'vitest'
import type { Specifications } from '@/api/mall'
import { choicesIn, skuOf, valuesIn } from './specification'

const named = (...values: string[]) => values.map(attr => ({ attr }))
const offer: Specifications = {
  productAttr: [
    { attr_name: '颜色', attr_value: named('红', '蓝') },
    { attr_name: '尺码', attr_value: named('S', 'M') },
  ],
  productValue: {
    '红,S': { unique: 'a', stock: 3 },
    '红,M': { unique: 'b', stock: '' },
    '蓝,M': { unique: 'c' },
  },
}

test('what is no longer made gives way to the first value, and the others stay', () => {
  expect(valuesIn(offer, ['绿', 'M'])).toEqual(['红', 'M'])
  expect(valuesIn({ productValue: [] }, ['红'])).toEqual([])
})

test.each([
  [['红', 'S'], 'a', [['红'], ['S']]],
  [['红', 'M'], 'b', [['蓝'], ['S']]],
  [['蓝', 'S'], undefined, [['红'], ['M']]],
  [['蓝', 'M'], 'c', [['蓝'], ['M']]],
])('with %o chosen, goods %s are there and %o can be had', (chosen, unique, there) => {
  expect(skuOf(offer, chosen)?.unique).toBe(unique)
  const choices = choicesIn(offer, chosen)
  expect(
    choices.map(({ values }) => values.filter(({ isThere }) => isThere).map(({ name }) => name)),
  ).toEqual(there)
})
