import { isNamed } from '@/api/nameless'
import type { Numeric, PostRecord } from '@/api/records'
import { type Id, isSameId } from '@/api/reply'
import { getUserId } from '@/api/session'
import { sharedRecords } from '@/store/records'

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
export const sharedPosts = <Post extends PostRecord>(posts?: Post[]) => sharedRecords('post', posts)

/**
 * The same for lists that tell who has written: `uid`, or somebody whom the reader follows. A nameless post would be
 * named by its place there, so that only its writer finds it.
 */
export const sharedPostsBy = <Post extends PostRecord>(uid: Id | 'followed', posts: Post[] = []) =>
  sharedPosts(isSameId(uid, getUserId()) ? posts : posts.filter(isNamed))
