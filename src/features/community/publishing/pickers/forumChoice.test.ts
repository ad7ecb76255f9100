import { expect, test } from 'vitest'
import type { ForumClass, ListedForum } from '@/api/forums'
import { forumGroups, general, takesNamelessPosts } from './forumChoice'

const forum = (id: number, type: string, is_follow: 0 | 1 = 1): ListedForum => ({
  id,
  name: `版块${id}`,
  logo: '',
  type,
  is_follow,
})
const sections = [
  { name: '甲', child_list: [forum(1, '1,2'), forum(2, '11,12')] },
  { name: '乙', child_list: [forum(3, '1', 0)] },
  { name: '丙', child_list: [forum(4, '1,6'), forum(5, '2')] },
]

test.each([
  [
    '1',
    '',
    [
      ['甲', 1],
      ['丙', 4],
    ],
  ],
  [
    '1',
    '4',
    [
      ['最近选择', 4],
      ['甲', 1],
    ],
  ],
  [
    '2',
    3,
    [
      ['甲', 1],
      ['丙', 5],
    ],
  ],
  ['', '', []],
])('forums for type %j, after %j was used', (type, last, groups) => {
  const found = forumGroups(sections, type, last)
  expect(found.map(({ name, child_list }) => [name, ...child_list.map(({ id }) => id)])).toEqual(groups)
})

const classes = (...flags: ForumClass['is_anonymous'][]): ForumClass[] =>
  flags.map((is_anonymous, index) => ({
    id: index + 1,
    name: `类${index + 1}`,
    is_anonymous,
    is_anonymous_choose: '0',
  }))

test.each([
  // The classes decide; 综合 takes the forum's setting.
  [classes(1, 0), 1, [true, true, false]],
  [classes(1, undefined), 0, [false, true, false]],
  // One allowed 综合 is enough to make them decide.
  [classes(undefined), '1', [true, false]],
  // No class has a setting: the forum decides.
  [[{ id: 1, name: '类1' }], 1, [true, true]],
  [[{ id: 1, name: '类1' }], '0', [false, false]],
  [[], 1, [true]],
])('posts without a name: %j in a forum with %j', (own, forumAllows, allowed) => {
  const taken = [general, ...own].map(({ id }) => takesNamelessPosts(forumAllows, own, id))
  expect(taken).toEqual(allowed)
  // A forum that was tapped without a look at its classes.
  expect(takesNamelessPosts(forumAllows, own, '')).toBe(allowed[0])
})
