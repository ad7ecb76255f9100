/*
 * Drives `usePagedList` through growing, failing, deleting, refreshing and renewing. Most tests
 * hold back the answers and release them by the order of the requests, so that they can come late
 * or in the wrong order. The others use a `load` that answers by itself, where the number of calls
 * or the stored items matter.
 */
import { expect, test, vi } from 'vitest'
import { lostReply, type NoReply } from '@/api/reply'
import { usePagedList } from './usePagedList'

type Answer = { items: { id: number }[]; end: boolean } | NoReply

/** A list whose answers the test gives, in any order. */
function openList() {
  // One entry for each call of `load`, in order: `place` counts requests from 0, whichever page
  // they ask for.
  const waiting: ((answer: Answer) => void)[] = []
  const load = vi.fn((_page: number) => new Promise<Answer>(resolve => waiting.push(resolve)))
  const list = usePagedList({ load })
  return {
    ...list,
    asked: () => load.mock.calls.map(([page]) => page),
    async answer(place: number, ids?: number[], end = false) {
      // The request may not be made yet: `renew`, for one, waits for a paint before it asks.
      const resolve = await vi.waitUntil(() => waiting[place])
      resolve(ids ? { items: ids.map(id => ({ id })), end } : lostReply)
      // Lets the list take in the answer before the test goes on.
      await new Promise(resolve => setTimeout(resolve))
    },
    ids: () => list.items.value.map(({ id }) => id),
  }
}

test('asks page after page, one at a time, and shows nothing twice', async () => {
  const { loadMore, answer, asked, ids, status } = openList()
  void loadMore()
  // Asks nothing, since the first call has already set the status to `loading`.
  void loadMore()
  await answer(0, [1, 2])
  void loadMore()
  expect(status.value).toBe('loading')
  await answer(1, [2, 3], true)
  void loadMore()
  expect(asked()).toEqual([1, 2])
  expect(ids()).toEqual([1, 2, 3])
  expect(status.value).toBe('end')
})

// Two calls make four requests: page 1 is empty, so page 2 follows at once; page 3 only repeats
// item 1, so page 4 follows.
test('a page that adds nothing leads on to the next', async () => {
  const { loadMore, answer, asked, ids } = openList()
  void loadMore()
  await answer(0, [])
  await answer(1, [1])
  void loadMore()
  await answer(2, [1])
  await answer(3, [], true)
  expect([asked(), ids()]).toEqual([[1, 2, 3, 4], [1]])
})

test('a refresh starts anew, also from an emptied list, and drops the late answer of the page before it', async () => {
  const { remove, loadMore, refresh, answer, ids } = openList()
  void loadMore()
  await answer(0, [1, 2])
  void loadMore()
  // The list is empty now, but asks for nothing more, as page 2 is still under way.
  remove([1, 2])
  void refresh()
  await answer(2, [2, 9])
  // This answers page 2, asked before the refresh. Its number no longer equals `asked`, so item 3
  // never shows.
  await answer(1, [3])
  expect(ids()).toEqual([2, 9])
})

test('a page that failed is asked for again; a failed refresh changes nothing', async () => {
  const { loadMore, refresh, answer, asked, ids, status, failed } = openList()
  void loadMore()
  await answer(0, [1, 2])
  void loadMore()
  // Without ids the reply counts as lost. `next` stays at 2, so the following call asks for page 2
  // again.
  await answer(1)
  expect([status.value, failed.value]).toEqual(['failed', true])
  void loadMore()
  await answer(2, [3])
  const came = refresh()
  await answer(3)
  expect(await came).toBe(false)
  // The failed refresh has left `next` at 3, so the list goes on there and not at page 2.
  void loadMore()
  await answer(4, [4], true)
  expect(asked()).toEqual([1, 2, 2, 1, 3])
  expect(ids()).toEqual([1, 2, 3, 4])
})

test('a list that tells its length ends there, or where nothing more comes', async () => {
  const list = usePagedList<{ id: number }>({
    // One of the five is never shown.
    load: async page => ({ items: [[1, 2], [3, 4], []][page - 1]?.map(id => ({ id })) ?? [], total: 5 }),
  })
  await list.loadMore()
  await list.loadMore()
  expect(list.status.value).toBe('more')
  // Four items never reach the total of 5; only the empty third page ends the list.
  await list.loadMore()
  expect([list.items.value.length, list.status.value]).toEqual([4, 'end'])
})

test('nothing is skipped when an item is taken out, also while the next page is on its way', async () => {
  const stored = Array.from({ length: 18 }, (_, id) => ({ id }))
  const load = async (page: number) => {
    // Cut before the wait, so an item deleted while the page is on its way is still in the answer.
    const items = stored.slice((page - 1) * 3, page * 3)
    await Promise.resolve()
    return { items, total: stored.length }
  }
  const { items, loadMore, loadAll, remove, status } = usePagedList<{ id: number }>({ load })
  const takeOut = (id: number) => {
    stored.splice(
      stored.findIndex(item => item.id === id),
      1,
    )
    remove([id])
  }
  await loadMore()
  takeOut(0)
  const next = loadMore()
  // Page 1 is under way again, because taking out 0 moved `next` from 2 to 1. This moves it to 0,
  // so the answer doesn't count it up, and the next call starts from page 1 once more.
  takeOut(2)
  await next
  await loadMore()
  for (const id of [3, 4, 5, 6]) takeOut(id)
  void loadMore()
  expect(await loadAll()).toBe(true)
  expect([items.value, status.value]).toEqual([stored, 'end'])
})

test('an empty list says so', async () => {
  const { refresh, answer, status } = openList()
  void refresh()
  await answer(0, [], true)
  expect(status.value).toBe('empty')
})

test('a list is renewed behind whoever reads it', async () => {
  const { items, loadMore, renew, answer, asked, ids } = openList()
  items.value = [{ id: 1 }, { id: 2 }]
  void renew(() => true)
  // Waits for the renewal, and so asks for page 2 and not for page 1 a second time.
  void loadMore()
  await answer(0, [7, 2])
  // Items 1 and 2 keep their places for the reader. As no page had been read before, the new item
  // 7 is added below them.
  expect(ids()).toEqual([1, 2, 7])
  await answer(1, [8], true)
  expect(asked()).toEqual([1, 2])
  // Two pages have been read by now, so both are asked for anew. The reader's items are only
  // brought up to date, and 9 stays out.
  void renew(() => true)
  await answer(2, [9])
  await answer(3, [8], true)
  expect(ids()).toEqual([1, 2, 7, 8])
  // Nobody is reading this time, so the new pages replace the old items.
  void renew()
  await answer(4, [9])
  await answer(5, [8], true)
  expect(ids()).toEqual([9, 8])
})

test('a list that repeats itself without end rests until the member asks', async () => {
  const load = vi.fn(async () => ({ items: [{ id: 1 }], end: false }))
  const { loadMore, loadAll, status } = usePagedList({ load })
  await loadMore()
  await loadMore()
  // One request brings item 1, then five in a row bring nothing new: 1 + 5 = 6. Each further call
  // tries five more.
  expect([status.value, load.mock.calls.length]).toEqual(['resting', 6])
  await loadMore()
  expect(load).toHaveBeenCalledTimes(11)
  expect(await loadAll()).toBe(true)
})

test('a list that was emptied asks for what follows, and what the back end has kept comes back in its place', async () => {
  const { hide, remove, loadMore, answer, asked, ids } = openList()
  void loadMore()
  await answer(0, [1, 2, 3])
  const bringBack = hide([1, 2])
  expect(ids()).toEqual([3])
  bringBack()
  // Keys are compared as strings, so '1' takes out the item with the number 1.
  remove(['1'])
  expect(ids()).toEqual([2, 3])
  // Emptying the list makes it ask by itself. `next` has fallen from 2 to 1 and then to -1, and is
  // raised to 1, so page 1 is asked for again; item 3 in its answer stays hidden.
  remove([2, 3])
  await answer(1, [3, 4], true)
  expect([asked(), ids()]).toEqual([[1, 1], [4]])
})

test('what was deleted, and is there again when the list is renewed, shows', async () => {
  const { remove, renew, loadMore, answer, ids } = openList()
  void loadMore()
  await answer(0, [1, 2], true)
  remove([1])
  // A renewal brings back what was hidden when it began, so item 1 shows if the back end still
  // sends it.
  void renew()
  await answer(1, [2, 1], true)
  expect(ids()).toEqual([2, 1])
})
