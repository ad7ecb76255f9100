import type { PostRecord } from '@/api/records'
import type { Flag, Id } from '@/api/reply'

/** Likes of the last moments, by `post_id`. */
const likes = new Map<Id, Flag>()

export function noteLike({ post_id, is_support }: PostRecord) {
  likes.set(post_id, Number(is_support) ? 1 : 0)
  setTimeout(() => likes.delete(post_id), 10_000)
}

/** A list that was asked for before a like doesn't know of it. */
export function knowLike<Post extends PostRecord>(post: Post): Post {
  const is_support = likes.get(post.post_id)
  if (is_support === undefined || is_support === Number(post.is_support ?? 0)) return post
  return { ...post, is_support, support_count: Number(post.support_count) + (is_support ? 1 : -1) }
}
