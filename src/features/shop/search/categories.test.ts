import { expect, test } from 'vitest'
import { allInside } from './categories'

test('what lies in a category is listed however deep it is, each part after what holds it', () => {
  const part = (id: number, child?: { id: number; cate_name: string }[]) => ({ id, cate_name: '', child })
  const category = part(1, [part(2, [part(3), part(4, [part(5)])]), part(6, [])])
  expect(allInside(category).map(({ id, depth }) => [id, depth])).toEqual([
    [2, 0],
    [3, 1],
    [4, 1],
    [5, 2],
    [6, 0],
  ])
})
