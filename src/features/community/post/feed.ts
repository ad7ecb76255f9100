import type { Numeric, PostRecord } from '@/api/records'
import { knowLike } from '@/ui/lateLikes'

/** A post as a list holds it. */
export interface FeedPost extends PostRecord {
  /** The page of the list that it came with. */
  page?: number
}

/** How a list wants its cards. */
export interface CardOptions {
  /** Names the post's forums. */
  forum?: boolean
  /** Shows the first replies. */
  isLoadReply?: boolean
  /** Marks posts that their author has pinned. */
  hasTop?: boolean
  /** 1: covers of videos move, on Wi-Fi. */
  videoAnimatedCover?: Numeric
}

/** Notes where the posts stand in their list. */
export const preparePosts = (posts: PostRecord[] | undefined, page = 1): FeedPost[] =>
  (posts ?? []).map(post => knowLike(`thread/${post.post_id}`, { ...post, page }))
