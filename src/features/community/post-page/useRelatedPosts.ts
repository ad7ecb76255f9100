import { getThreadRecommend } from '@/api/posts'
import type { PostRecord } from '@/api/records'
import { type Id, isOk } from '@/api/reply'
import { sharedPosts } from '@/features/community/post'
import { usePagedList } from '@/ui/lists/usePagedList'

/** Posts that go with the one on the page. */
export const useRelatedPosts = (id: Id) =>
  usePagedList<PostRecord>({
    async load() {
      const reply = await getThreadRecommend({ id })
      return isOk(reply) ? { items: sharedPosts(reply.data), end: true } : reply
    },
  })
