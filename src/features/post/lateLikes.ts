import { isMarked, setMark } from '@/api/recordRules'
import type { PostRecord } from '@/api/records'

/** Likes of the last moments, by `post_id`. */
const likes = new Map<string, boolean>()

export function noteLike(post: PostRecord) {
  const id = String(post.post_id)
  likes.set(id, isMarked(post, 'support'))
  setTimeout(() => likes.delete(id), 10_000)
}

/** A list that was asked for before a like doesn't know of it: notes it on the record. */
export function knowLike<Post extends PostRecord>(post: Post): Post {
  const liked = likes.get(String(post.post_id))
  if (liked !== undefined) setMark(post, 'support', liked)
  return post
}
