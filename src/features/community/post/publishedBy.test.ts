/*
 * Checks when a member's list of posts ends: on an empty page, or on a first page that already
 * holds the total.
 */
import { expect, test } from 'vitest'
import { tellSite } from '../../../../test/site'
import { publishedBy } from './publishedBy'

const posts = [2, 3].map(id => ({ id, type: 1 }))

// Two posts on page 2 of 4 in total don't end it, as only page 1 is compared with the total.
test.each([
  ['the first, with all of them', 1, posts, 2, true],
  ['the first, with a few', 1, posts, 30, false],
  ['a later one, with a few', 2, posts, 4, false],
  ['an empty one', 3, [], 30, true],
])('page %s: the last?', async (_, page, list, totalCount, end) => {
  await tellSite('fault', {
    path: 'vyapi/user/myPost',
    body: { code: 200, msg: 'ok', data: { list, totalCount } },
  })
  expect(await publishedBy(5, 'all')(page)).toMatchObject({ items: list, end })
})
