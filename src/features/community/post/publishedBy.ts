import { myPost } from '@/api/posts'
import type { PostRecord } from '@/api/records'
import { type Id, isOk } from '@/api/reply'
import type { ListSource } from '@/ui/lists/usePagedList'
import { sharedPostsBy } from './feed'

/**
 * Loads what a member has published, of one kind or "all". Each site has pages of its own size, and may leave out what the
 * reader isn't allowed to see: a short page isn't the last one.
 */
export const publishedBy =
  (uid: Id, type: string): ListSource<PostRecord>['load'] =>
  async page => {
    const reply = await myPost({ uid, page, type })
    if (!isOk(reply)) return reply
    const { list = [], totalCount } = reply.data
    const isWhole = page === 1 && list.length >= Number(totalCount)
    return { items: sharedPostsBy(uid, list), end: !list.length || isWhole }
  }
