/*
 * Checks how answers to one post are merged into its shared record, whatever order they arrive in.
 * The tests feed in answers with a chosen asking time and look at the card that an earlier call
 * gave, since later calls write into that same object. A bare copy of the post has no asking time
 * and counts as older.
 */
import { beforeEach, expect, test } from 'vitest'
import { askedAt, nextTime, tellsAll } from '@/api/asked'
import type { PostRecord } from '@/api/records'
import { drop, forgetRecords, known, noteMark, sharedRecord, sharedRecords } from './records'

const post = {
  id: 1,
  post_id: 7,
  type: 1,
  user: { uid: 1, nickname: '', avatar: '' },
  nameless_id: 0,
  support_count: 3,
  is_support: 0,
} as const

beforeEach(forgetRecords)

/** What the back end tells now, or `ago` ms earlier; `told` is the whole of it where the record was asked for alone. */
const news = (told: object = {}, ago = 0): PostRecord => ({
  ...post,
  ...told,
  ...{ [askedAt]: nextTime() - ago },
})
const page = (told: object, ago = 0) => ({ ...news(told, ago), [tellsAll]: true })

test('an answer older than a like doesn’t undo it, a newer one does', () => {
  const card = sharedRecord('post', news())
  noteMark('post', card, 'support', true)
  const liked = { is_support: 1, support_count: 4 }
  // The like is kept in mind for ten seconds, so the first three answers get it put back; the text
  // id '1' names the same record. The last was asked for a minute later and tells the like itself.
  for (const answer of [news({ id: '1' }, 50), news(), { ...post }, news(liked, -60_000)]) {
    expect(sharedRecord('post', answer)).toBe(card)
    expect(card).toMatchObject(liked)
  }
  sharedRecord('post', news({}, -60_000))
  expect(card).toMatchObject({ is_support: 0, support_count: 3 })
})

test('what was deleted comes back from no copy; later the back end is right', () => {
  sharedRecord('post', news())
  drop('post', 1)
  // All three were asked for before the end of the ten seconds that drop adds; the one dated a
  // minute ahead is past it.
  for (const old of [{ ...post }, news({}, 60_000), news()]) expect(sharedRecords('post', [old])).toEqual([])
  expect(sharedRecords('post', [news({}, -60_000)])).toHaveLength(1)
})

test('a list leaves what it does not tell, the page of the post empties it', () => {
  const card = sharedRecord('post', page({ cover: '1.jpg', is_collect: 1 }))
  // Once a page has told the whole, an undefined cover is ignored, but an undefined is_ field is
  // taken over as unknown.
  sharedRecord('post', news({ cover: undefined, is_collect: undefined }))
  expect(card).toMatchObject({ cover: '1.jpg', is_collect: undefined })
  // Boards know no more of an author than the name.
  sharedRecord('post', news({ user: { nickname: '林晓' } }))
  expect(card.user).toMatchObject({ uid: 1, nickname: '林晓' })
  // Some sites leave out what is empty.
  sharedRecord('post', page({}))
  expect(card.cover).toBeUndefined()
})

test('of two answers the later one wins, a copy only fills in what is unknown, and a logout leaves nothing', () => {
  const card = sharedRecord('post', { ...post, title: '旧', is_support: 1 })
  sharedRecord('post', news({ title: '新', is_support: undefined }))
  const earlier = { title: '早', cover: '1.jpg', is_support: 1 }
  // The first only fills in the cover. The page, older still, marks the record as whole, after
  // which the copy adds nothing.
  for (const answer of [news(earlier, 1000), page(earlier, 2000), { ...post, ...earlier }]) {
    expect(sharedRecord('post', answer)).toBe(card)
    expect(card).toMatchObject({ title: '新', cover: '1.jpg', is_support: undefined })
  }
  // A mark is also cleared when it is a text, or sits inside the author.
  Object.assign(card, { is_support: '1', user: { ...post.user, is_follow: 1 } })
  forgetRecords()
  expect(known('post', 1)).toBeUndefined()
  // Its page may still be open.
  expect(card).toMatchObject({ is_support: 0, user: { is_follow: 0 }, title: '新' })
})

test('who has left the site is nobody, unless another list has named them', () => {
  const nobody = { uid: 0, nickname: '' }
  const by = (user: unknown) => news({ id: 2, user })
  expect(sharedRecord('post', by([])).user).toMatchObject(nobody)
  expect(sharedRecord('post', by(undefined)).user).toMatchObject(nobody)
  sharedRecord('post', by({ uid: 5, nickname: '小雪' }))
  const nameless = by(undefined)
  // A missing key leaves the author known so far; an undefined one would bring in the empty
  // writer.
  Reflect.deleteProperty(nameless, 'user')
  expect(sharedRecord('post', nameless).user.nickname).toBe('小雪')
})

test.each([
  ['first', [0, 1]],
  ['last', [1, 0]],
])('a list that does not say who is nameless names nobody, when it comes %s', (_, order) => {
  const user = { uid: 5, nickname: '小林', real_name: '林晓', is_show_dep: 1 as const }
  const lists = [
    { ...post, nameless_id: undefined as unknown as number, user, user_nickname: '小林' },
    { ...post, nameless_id: 9, user: { uid: 0, nickname: '匿名用户' } },
  ]
  // Both calls give the same record, so the first result shows what came of both lists.
  const [card] = order.map(place => sharedRecord('post', news(structuredClone(lists[place]))))
  expect([card?.nameless_id, card?.user.uid, card?.user.nickname]).toEqual([9, 0, '匿名用户'])
  expect(card?.user).not.toHaveProperty('real_name', '林晓')
})
