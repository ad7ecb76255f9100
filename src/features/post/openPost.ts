import type { Id } from '@/api/reply'
import { toAddress } from '@/kit/address'
import { push } from '@/kit/navigation'
import { useCache } from '@/store/cache'
import { useStore } from '@/store/root'
import type { FeedPost } from './feed'

/** Names a list to the immersive viewer, in which its videos then open. */
export type ViewedList = Record<string, Id | undefined>

/** From where on the viewer shows the list; nothing where videos open as posts. */
export function viewerPlace(list: ViewedList | undefined, posts: FeedPost[], { id, page }: FeedPost) {
  if (!list) return undefined
  const videos = posts.filter(({ type }) => type === 6)
  const immersiverIndex = videos.findIndex(video => video.id === id)
  return { ...list, immersiverIndex, immersiverPage: page }
}

interface Opening {
  /** Opens at the comments. */
  comment?: boolean
  /** The page shows what the list knows of the post until its own answer has come. */
  handOver?: boolean
  /** A video's place in its list: it opens in the immersive viewer, which goes on from there. */
  immersive?: ViewedList
}

export function openPost(post: FeedPost, { comment, handOver = true, immersive }: Opening = {}) {
  if (post.type === 6 && immersive && !comment) {
    const isIndexTop = Number(post.index_top) ? 1 : undefined
    if (isIndexTop) useStore().indexTopVideoInfo = post
    const viewer = '/packageC/immersive-browse/immersive-browse'
    return push(toAddress(viewer, { id: post.id, ...immersive, isIndexTop }))
  }
  if (handOver) useCache().setTempCache({ postDetail: post })
  // Activities have ids of their own.
  const which = post.type === 13 && post.event ? { activityId: post.event.id } : { id: post.id }
  return push(toAddress('/packageA/post-page/post-page', { ...which, comment: comment ? 1 : undefined }))
}
