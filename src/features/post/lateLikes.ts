import { isMarked, setMark } from '@/api/recordRules'
import type { PostRecord } from '@/api/records'
import type { Id } from '@/api/reply'

/** Likes of the last moments, by `post_id`. */
const likes = new Map<Id, boolean>()

export function noteLike(post: PostRecord) {
  likes.set(post.post_id, isMarked(post, 'support'))
  setTimeout(() => likes.delete(post.post_id), 10_000)
}

/** A list that was asked for before a like doesn't know of it: notes it on the record. */
export function knowLike<Post extends PostRecord>(post: Post): Post {
  const liked = likes.get(post.post_id)
  if (liked !== undefined) setMark(post, 'support', liked)
  return post
}
