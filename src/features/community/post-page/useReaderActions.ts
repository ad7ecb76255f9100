import { watch } from 'vue'
import { isMarked } from '@/api/recordRules'
import type { Id } from '@/api/reply'
import { collectActivity, collectPost, usePostLike } from '@/features/community/post'
import { tryLike } from '@/ui/tryLike'
import type { Reading } from './reading'

/** What a reader does with the post or activity on the page. */
export function useReaderActions(post: () => Reading, eventId?: Id) {
  const likePost = usePostLike('已取消点赞')

  /** Cards of activities don't tell what the reader has done, and a call would only turn it over: a tap waits. */
  const onceKnown = (mark: 'support' | 'collect', change: () => unknown) => async () => {
    const wasOn = isMarked(post(), mark)
    if (post().rest === 'coming' && post()[`is_${mark}`] === undefined)
      await new Promise(resolve => watch(() => post().rest, resolve, { once: true }))
    if (isMarked(post(), mark) === wasOn) await change()
  }
  return {
    like: onceKnown('support', () => (eventId ? tryLike('activity', post()) : likePost(post()))),
    collect: onceKnown('collect', () =>
      eventId ? collectActivity(eventId, isMarked(post(), 'collect')) : collectPost(post()),
    ),
  }
}
