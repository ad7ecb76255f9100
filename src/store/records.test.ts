import { expect, test } from 'vitest'
import type { PostRecord } from '@/api/records'
import { forgetRecords, known, sharedRecord, noteMark } from './records'

const post = {
  id: 1,
  post_id: 7,
  type: 1,
  user: { uid: 1, nickname: '', avatar: '' },
  nameless_id: 0,
  support_count: 3,
  is_support: 0,
} as const

test('an answer that was on its way before a like knows of it, and so does every list', () => {
  const card = sharedRecord('post', { ...post })
  noteMark('post', card, 'support', true)
  const liked = { is_support: 1, support_count: 4 }
  expect(card).toMatchObject(liked)
  const other = sharedRecord('post', { ...post, id: '1' as unknown as number })
  expect(other).toBe(card)
  expect(card).toMatchObject(liked)
  sharedRecord('post', { ...post, ...liked })
  expect(card).toMatchObject(liked)
})

test('a list leaves what it does not tell, the page of the post empties it', () => {
  const card = sharedRecord('post', { ...post, cover: '1.jpg', is_collect: 1 }, 'page')
  sharedRecord('post', { ...post, cover: undefined, is_collect: undefined })
  expect(card).toMatchObject({ cover: '1.jpg', is_collect: undefined })
  // Boards know no more of an author than the name.
  sharedRecord('post', { ...post, user: { nickname: '林晓' } as PostRecord['user'] })
  expect(card.user).toMatchObject({ uid: 1, nickname: '林晓' })
  // Some sites leave out what is empty.
  sharedRecord('post', { ...post }, 'page')
  expect(card.cover).toBeUndefined()
})

test('a copy of an earlier visit changes nothing that is known, and a logout leaves nothing', () => {
  const card = sharedRecord('post', { ...post, title: '新' })
  expect(sharedRecord('post', { ...post, title: '旧' }, 'copy')).toBe(card)
  expect(card.title).toBe('新')
  Object.assign(card, { is_support: '1', user: { ...post.user, is_follow: 1 } })
  forgetRecords()
  expect(known('post', 1)).toBeUndefined()
  // Its page may still be open.
  expect(card).toMatchObject({ is_support: 0, user: { is_follow: 0 }, title: '新' })
})

test('who has left the site is nobody, unless another list has named them', () => {
  const nobody = { uid: 0, nickname: '' }
  const by = (user: unknown) => ({ ...post, id: 2, user }) as PostRecord
  expect(sharedRecord('post', by([])).user).toMatchObject(nobody)
  expect(sharedRecord('post', by(undefined)).user).toMatchObject(nobody)
  sharedRecord('post', by({ uid: 5, nickname: '小雪' }))
  const { user, ...nameless } = by(undefined)
  expect([user, sharedRecord('post', nameless as PostRecord).user.nickname]).toEqual([undefined, '小雪'])
})

test.each([
  ['first', [0, 1]],
  ['last', [1, 0]],
])('a list that does not say who is nameless names nobody, when it comes %s', (_, order) => {
  forgetRecords()
  const user = { uid: 5, nickname: '小林', real_name: '林晓', is_show_dep: 1 as const }
  const lists = [
    { ...post, nameless_id: undefined as unknown as number, user, user_nickname: '小林' },
    { ...post, nameless_id: 9, user: { uid: 0, nickname: '匿名用户' } },
  ]
  const [card] = order.map(place => sharedRecord('post', structuredClone(lists[place] ?? post)))
  expect([card?.nameless_id, card?.user.uid, card?.user.nickname]).toEqual([9, 0, '匿名用户'])
  expect(card?.user).not.toHaveProperty('real_name', '林晓')
})
