import { isMarked } from '@/api/recordRules'
import type { Id } from '@/api/reply'
import { collectActivity, collectPost, usePostLike } from '@/features/community/post'
import { tryLike } from '@/ui/tryLike'
import type { Reading } from './reading'

/** What a reader does with the post or activity on the page. */
export function useReaderActions(post: () => Reading, eventId?: Id) {
  const likePost = usePostLike('已取消点赞')
  return {
    like: () => (eventId ? tryLike('activity', post()) : likePost(post())),
    collect: () => (eventId ? collectActivity(eventId, isMarked(post(), 'collect')) : collectPost(post())),
  }
}
