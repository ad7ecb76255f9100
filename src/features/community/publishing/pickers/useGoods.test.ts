/*
 * Toggles goods through `useGoods` in a mounted component, with the limit set beforehand.
 */
import { expect, test } from 'vitest'
import { useInit } from '@/store/init'
import { mount } from '../../../../../test/mount'
import { useGoods } from './useGoods'

test('goods are picked up to the limit, and a second tap takes them off', () => {
  let goods!: ReturnType<typeof useGoods>
  mount({
    setup() {
      useInit().config.forum_product_limit = 3
      goods = useGoods('mall')
      return () => undefined
    },
  })
  // 1, 2 and 3 fill the limit, 4 is refused, the second 2 frees a place and 5 takes it.
  for (const id of [1, 2, 3, 4, 2, 5]) goods.toggle({ id })
  expect(goods.picked.value.map(({ id }) => id)).toEqual([1, 3, 5])
})
