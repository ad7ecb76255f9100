import { type Marked, setMark } from '@/api/recordRules'
import type { Id } from '@/api/reply'

/** Likes of the last moments, by what was liked. */
const likes = new Map<string, boolean>()

export function noteLike(key: Id, liked: boolean) {
  likes.set(String(key), liked)
  setTimeout(() => likes.delete(String(key)), 10_000)
}

/** A list that was asked for before a like doesn't know of it: notes it on the record. */
export function knowLike<Record extends Marked>(key: Id, record: Record): Record {
  const liked = likes.get(String(key))
  if (liked !== undefined) setMark(record, 'support', liked)
  return record
}
