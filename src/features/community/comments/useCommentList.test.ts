/*
 * Checks how the comment list and the floor keep their order, totals and choices when answers come
 * late, get lost or overlap with changes by the member. The list tests use a source whose promises
 * the test settles by hand, so that requests can be answered out of order. The floor test slices
 * pages from an array that changes between two loads.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { reactive } from 'vue'
import type { CommentList } from '@/api/comments'
import type { CommentRecord } from '@/api/records'
import { lostReply, okReply, type Reply } from '@/api/reply'
import type { CommentSource } from './commentSource'
import { useCommentFloor } from './useCommentFloor'
import { useCommentList } from './useCommentList'

beforeEach(() => {
  setActivePinia(createPinia())
})

const comment = (id: number, more: Partial<CommentRecord> = {}): CommentRecord => ({
  id,
  user: { uid: id, nickname: `${id}`, avatar: '' },
  nameless_id: 0,
  content: '',
  support_count: 0,
  ...more,
})

const pause = () => new Promise(resolve => setTimeout(resolve))

/** A list whose answers the test gives, in any order. */
function openList() {
  // Holds one resolver for each request in the order of asking, so answer(2) settles the third
  // request whatever became of the first two.
  const answers: ((reply: Reply<CommentList>) => void)[] = []
  const ask = vi.fn((_query: object) => new Promise<Reply<CommentList>>(done => answers.push(done)))
  const source: Pick<CommentSource, 'list'> = { list: ask }
  const list = useCommentList(source)
  return {
    ...list,
    ask,
    async answer(place: number, comments?: CommentRecord[], totalCount = 100) {
      // Without comments the request counts as lost.
      answers[place]?.(comments ? okReply({ list: comments, totalCount, show_author_list: 1 }) : lostReply)
      await pause()
    },
    ids: () => list.items.value.map(({ id }) => id),
  }
}

test('another order takes the place of the page that is under way', async () => {
  const { loadMore, choose, ask, answer, ids, sort } = openList()
  void loadMore()
  await pause()
  await answer(0, [comment(1)])
  void loadMore()
  await pause()
  void choose({ sort: 2 })
  await pause()
  // Request 1 is page 2 of the old order, request 2 is page 1 of the new one. The old one is
  // answered last and must not add its comment 2.
  await answer(2, [comment(9)])
  await answer(1, [comment(2)])
  expect(ask.mock.lastCall?.[0]).toEqual({ page: 1, type: 2, lord: 0 })
  expect([sort.value, ids()]).toEqual([2, [9]])
})

test('an order that could not be had is not claimed', async () => {
  const { loadMore, choose, answer, ids, sort, lord } = openList()
  void loadMore()
  await pause()
  await answer(0, [comment(1)])
  void choose({ sort: 3, lord: true })
  // The choice shows at once, before any answer; the lost reply then brings back sort 1 and all
  // authors.
  expect([sort.value, lord.value]).toEqual([3, true])
  await pause()
  await answer(1)
  expect([sort.value, lord.value, ids()]).toEqual([1, false, [1]])
})

test('what the asker adds to a question does not stand among the answers', async () => {
  const { loadMore, answer, ids, additions } = openList()
  void loadMore()
  await pause()
  // A page with nothing else leads on to the next.
  await answer(0, [comment(1, { commentType: 'author' })])
  // Nobody calls loadMore again: page 1 held just an addition, so load returned end: false and the
  // list asked for the next page itself.
  await answer(1, [comment(2), comment(3, { commentType: 'author' })])
  expect(ids()).toEqual([2])
  expect(additions.value.map(({ id }) => id)).toEqual([1, 3])
})

test('a comment of one’s own comes below those on top, wherever the reader is, until it is put there', async () => {
  const { loadMore, answer, add, reorder, ids, total } = openList()
  // Dropped, because total is still undefined and the first page will bring the comment anyway.
  add(comment(5))
  expect(ids()).toEqual([])
  void loadMore()
  await pause()
  const second = reactive(comment(2))
  await answer(0, [comment(1, { is_top: 1 }), second])
  add(comment(5))
  add(comment(5))
  // The first add raises the total from 100 to 101; the second finds id 5 already there and leaves
  // the number alone.
  expect([ids(), total.value]).toEqual([[1, 5, 2], 101])
  second.is_top = 1
  reorder()
  expect(ids()).toEqual([1, 2, 5])
})

test('a floor is whole after replies were deleted and written', async () => {
  const stored = Array.from({ length: 25 }, (_, id) => comment(id))
  const replies: CommentSource['replies'] = async (_, page) =>
    okReply(stored.slice((page - 1) * 10, page * 10))
  const floor = useCommentFloor({ replies }, comment(100))
  await floor.loadMore()
  // With ids 2 and 3 gone, the second page of ten would begin at id 12, and 10 and 11 would be
  // missed if the floor simply went on.
  for (const reply of stored.splice(2, 2)) floor.remove(reply)
  const own = comment(50)
  stored.push(own)
  floor.add(own)
  while (floor.status.value === 'more') await floor.loadMore()
  const ids = floor.items.value.map(({ id }) => id)
  // The last page brings comment 50 again, yet it must stand there once, on top.
  expect(ids).toEqual([50, ...stored.slice(0, -1).map(({ id }) => id)])
})
