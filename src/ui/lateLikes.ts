import { type Marked, setMark } from '@/api/recordRules'

/** Likes of the last moments, by what was liked. */
const likes = new Map<string, boolean>()

export function noteLike(name: string, liked: boolean) {
  likes.set(name, liked)
  setTimeout(() => likes.delete(name), 10_000)
}

/** A list that was asked for before a like doesn't know of it: notes it on the record. */
export function knowLike<Record extends Marked>(name: string, record: Record): Record {
  const liked = likes.get(name)
  if (liked !== undefined) setMark(record, 'support', liked)
  return record
}
