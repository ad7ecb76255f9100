/*
 * Plays a back end that never says which items are gone, so `remove` has to find out by renewing
 * the list.
 */
import { expect, test } from 'vitest'
import { nextTap } from '../../../test/taps'
import { told } from '../../../test/toasts'
import { useCollection } from './useCollection'

test('what is gone counts as removed though no answer came; what the back end keeps comes back', async () => {
  let kept = [1, 2, 3]
  let isLost = true
  const { list, remove } = useCollection({
    key: (id: number) => id,
    load: async () => ({ items: kept, end: true }),
    async remove(ids) {
      if (isLost) kept = kept.filter(id => !ids.includes(id))
      // An empty answer is shorter than any request, so `useCollection` renews the list before it
      // decides between the two messages.
      return []
    },
    words: { removed: '已删除', refused: '删除失败' },
  })
  await list.loadMore()
  await remove([1])
  await told('已删除')
  isLost = false
  nextTap()
  await remove([2])
  await told('删除失败')
  // Item 1 was missing from the renewed page; 2 was still in `kept`, so it shows again.
  expect(list.items.value).toEqual([2, 3])
})
