import { expect, test } from 'vitest'
import { baseUrl } from '@/api/settings'
import { allInside, categoryPicture } from './categories'

test('what lies in a category is listed however deep it is, each part after what holds it', () => {
  const part = (id: number, child?: { id: number; cate_name: string }[]) => ({ id, cate_name: '', child })
  const category = part(1, [part(2, [part(3), part(4, [part(5)])]), part(6, [])])
  expect(allInside(category).map(({ id }) => id)).toEqual([2, 3, 4, 5, 6])
})

test.each([
  ['https://example.com/a.png', 'https://example.com/a.png'],
  ['/uploads/a.png', `${baseUrl}uploads/a.png`],
  ['public/a.png', `${baseUrl}public/a.png`],
])('the picture %s lies at %s', (path, address) => expect(categoryPicture(path)).toBe(address))
