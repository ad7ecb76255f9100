/*
 * Checks how the paged list and the element at its end drive each other: pages are asked for
 * without any scrolling, and a failure stops that.
 */
import { expect, test } from 'vitest'
import { h } from 'vue'
import { lostReply } from '@/api/reply'
import { mount } from '../../../test/mount'
import MixLoadMore from './MixLoadMore.vue'
import { usePagedList } from './usePagedList'

test('short pages follow each other until the screen is full; a failed one waits until the network is back', async () => {
  let asked = 0
  const { items, status, failed, loadMore } = usePagedList(
    {
      async load(page) {
        asked += 1
        return page > 3 ? lostReply : { items: [page], end: false }
      },
    },
    page => page,
  )
  mount(() => [
    items.value.map(page => h('p', { key: page }, page)),
    h(MixLoadMore, { status: status.value, onMore: loadMore }),
  ])
  await expect.poll(() => failed.value).toBe(true)
  // Gives a wrong retry time to happen. Three pages and the failed fourth make 4 requests; being
  // online again adds the fifth.
  await new Promise(resolve => setTimeout(resolve, 200))
  expect(items.value).toEqual([1, 2, 3])
  expect(asked).toBe(4)
  dispatchEvent(new Event('online'))
  await expect.poll(() => asked).toBe(5)
})
