import type { PostRecord } from '@/api/records'
import type { Flag, Id } from '@/api/reply'

/** A post as a list holds it. */
export interface FeedPost extends PostRecord {
  /** The page of the list that it came with. */
  page?: number
  /** Picked for the member by the site. */
  isRecommend?: Flag
}

/** How a list wants its cards. */
export interface CardOptions {
  /** Names the post's forums. */
  forum?: boolean
  /** Shows the first replies. */
  isLoadReply?: boolean
  /** Marks posts that their author has pinned. */
  hasTop?: boolean
  /** For the post page, which then offers no blocking. */
  noBlackList?: boolean
  /** 1: videos move in the list, on Wi-Fi. */
  videoAnimatedCover?: number | string
  /** Videos open in the immersive viewer, which goes on with the list that these name. */
  immersive?: Record<string, Id>
}

/** Notes where the posts stand in their list. */
export const preparePosts = (posts: PostRecord[] | undefined, page = 1): FeedPost[] =>
  (posts ?? []).map(post => ({ ...post, page }))
