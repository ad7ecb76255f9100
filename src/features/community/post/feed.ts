import type { Numeric, PostRecord } from '@/api/records'
import { sharedRecord } from '@/store/records'

/** How a list wants its cards. */
export interface CardOptions {
  /** Names the post's forums. */
  forum?: boolean
  /** Marks pinned posts also outside a feed. */
  hasTop?: boolean
  /** Shows the first replies. */
  isLoadReply?: boolean
  /** 1: covers of videos move, on Wi-Fi. */
  videoAnimatedCover?: Numeric
}

/** The shared records of the posts that a list has brought. */
export const sharedPosts = <Post extends PostRecord>(posts: Post[] = []) =>
  posts.map(post => sharedRecord('post', post))
