import { expect, test } from 'vitest'
import { invitation, placesOf, stateOf } from './groupRules'

test.each([
  [{ count: 0, time_end: 0 }, 'full'],
  [{ count: '0', time_end: 60 }, 'full'],
  [{ count: 2, time_end: 0 }, 'failed'],
  [{ count: 2, time_end: '60' }, 'running'],
])('a group with %o is %s', (group, state) => expect(stateOf(group)).toBe(state))

const group = {
  store_combination: {
    id: 1,
    product_id: 2,
    title: '茶',
    price: '59.80',
    product_price: '99.90',
    people: '3',
  },
  pinkT: { id: 1 },
  pinkAll: [{ id: 2 }],
  count: 1,
}

test('free places follow the buyers, and the saving has two decimals', () => {
  expect(placesOf(group)).toEqual([{ id: 1 }, { id: 2 }, undefined])
  expect(invitation(group).desc).toContain('省40.10元')
})
