import { isMarked } from '@/api/recordRules'
import { collectActivity, collectPost, usePostLike } from '@/features/community/post'
import { tryLike } from '@/ui/tryMark'
import type { Reading } from './reading'

/** What a reader does with the post or activity on the page. */
export function useReaderActions(post: () => Reading, isActivity = false) {
  const likePost = usePostLike('已取消点赞')
  return {
    like: () => (isActivity ? tryLike('activity', post()) : likePost(post())),
    collect: () => (isActivity ? collectActivity(post(), isMarked(post(), 'collect')) : collectPost(post())),
  }
}
