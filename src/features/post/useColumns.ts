import { shallowRef, watch } from 'vue'
import type { Id } from '@/api/reply'
import { screenWidth } from '@/kit/device'
import type { FeedPost } from './feed'
import { coverHeight } from './waterfall'

/**
 * Deals posts out to two columns, each to the shorter one, where it stays. `ends` tells how far down the drawn
 * columns reach, in px.
 */
export function useColumns(posts: () => FeedPost[], ends: () => number[]) {
  const columns = shallowRef<FeedPost[][]>([[], []])
  let places = new Map<Id, number>()

  watch(
    posts,
    posts => {
      const goesOn = posts.some(({ id }) => places.has(id))
      if (!goesOn) places = new Map()
      const [left = 0, right = 0] = goesOn ? ends() : []
      /** How much longer the left column is. */
      let lead = left - right
      for (const post of posts) {
        if (places.has(post.id)) continue
        const column = lead > 0 ? 1 : 0
        places.set(post.id, column)
        lead += (column ? -1 : 1) * coverHeight(post) * (screenWidth() / 750)
      }
      columns.value = [0, 1].map(column => posts.filter(({ id }) => places.get(id) === column))
    },
    { immediate: true },
  )
  return columns
}
