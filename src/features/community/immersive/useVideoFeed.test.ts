/*
 * Hands the feed a list held in memory, through `openPost` as a card does, and mounts a bare
 * component so that `useVideoFeed` has a setup to run in. The tests then read which ids it shows
 * and how many pages it asked for. The list has to exist before the feed is mounted, because the
 * feed takes it over in its setup.
 */
import { expect, test } from 'vitest'
import { defineComponent, nextTick, ref } from 'vue'
import type { PostRecord } from '@/api/records'
import { openPost } from '@/features/community/post'
import type { ListStatus } from '@/ui/lists/usePagedList'
import { mount } from '../../../../test/mount'
import { useVideoFeed } from './useVideoFeed'

/**
 * The feed keeps posts of type 6 and skips those of type 1.
 */
const post = (id: number, type: 1 | 6 = 6, title = '') => ({ id, post_id: id, type, title }) as PostRecord

/** A viewer opened from a card of this list, which brings a page whenever it is asked. */
async function openFrom(posts: PostRecord[], tapped: PostRecord, pages: PostRecord[][]) {
  const [items, status] = [ref(posts), ref<ListStatus>('more')]
  let asked = 0
  async function loadMore() {
    // The feed asks again when the status changes to 'more', so it has to leave that value for
    // each page.
    status.value = 'loading'
    await Promise.resolve()
    items.value = [...items.value, ...(pages[asked++] ?? [])]
    status.value = asked < pages.length ? 'more' : 'end'
  }
  mount(defineComponent(() => () => null))
  await openPost(tapped, {
    immersive: {
      query: { channelId: 7 },
      list: { items, status, loadMore, pageOf: () => 1 },
      limit: () => 5,
    },
  })
  let feed: ReturnType<typeof useVideoFeed> | undefined
  mount(defineComponent(() => ((feed = useVideoFeed()), () => null)))
  if (!feed) throw new Error('No feed')
  const { videos, index, current } = feed
  // `ids` and `asked` are functions, so that `expect.poll` reads them afresh.
  return { items, index, current, ids: () => videos.value.map(({ id }) => id), asked: () => asked }
}

// Three videos with the second on show leave two to go, so page one is asked for and brings 5.
// Then five pages of articles use up the limit: 1 + 5 = 6. Thirteen pages exist, so it isn't the
// end of the list that stops the feed.
test('the viewer goes on through the list of the tapped card, and rests where no videos follow', async () => {
  const articles = Array.from({ length: 12 }, (_, page) => [post(100 + page, 1)])
  const feed = await openFrom([post(1), post(2, 1), post(3), post(4)], post(3), [[post(5)], ...articles])
  expect(feed.current.value?.id).toBe(3)
  await expect.poll(feed.ids).toEqual([1, 3, 4, 5])
  await expect.poll(feed.asked).toBe(6)
  // The poll is content as soon as six is reached; only a pause shows that no seventh request
  // follows.
  await new Promise(resolve => setTimeout(resolve, 50))
  expect(feed.asked()).toBe(6)
  // The next swipe asks for more.
  feed.index.value = 2
  // A swipe sets the count of empty pages back to zero, which allows five more: 6 + 5 = 11.
  await expect.poll(feed.asked).toBe(11)
})

// 2 has left the list but stays on show at its index, and 9 goes to the end although the list now
// begins with it.
test('a list that renews itself below moves no video', async () => {
  const feed = await openFrom([post(1), post(2), post(3)], post(2), [[]])
  feed.items.value = [post(9), post(3), post(1)]
  await nextTick()
  expect([feed.ids(), feed.current.value?.id]).toEqual([[1, 2, 3, 9], 2])
})
