import type { Id } from '@/api/reply'
import { toAddress } from '@/kit/address'
import { push } from '@/kit/navigation'
import { useCache } from '@/store/cache'
import { useStore } from '@/store/root'
import type { FeedPost } from './feed'

interface Opening {
  /** Opens at the comments. */
  comment?: boolean
  noBlackList?: boolean
  /** Opens a video in the immersive viewer, which goes on with the list that these name. */
  immersive?: Record<string, Id>
}

export function openPost(post: FeedPost, { comment, noBlackList, immersive }: Opening = {}) {
  if (post.type === 6 && immersive && !comment) {
    const isIndexTop = post.index_top ? 1 : undefined
    if (isIndexTop) useStore().indexTopVideoInfo = post
    const viewer = '/packageC/immersive-browse/immersive-browse'
    return push(toAddress(viewer, { id: post.id, ...immersive, isIndexTop }))
  }
  useCache().setTempCache({ postDetail: post })
  const event = post.type === 13 ? post.event : undefined
  return push(
    toAddress('/packageA/post-page/post-page', {
      ...(event ? { activityId: event.id } : { id: post.id }),
      comment: comment ? 1 : undefined,
      noBlackList: noBlackList ? 'true' : undefined,
    }),
  )
}
