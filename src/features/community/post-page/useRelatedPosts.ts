import { getThreadRecommend } from '@/api/posts'
import { type Id, isOk } from '@/api/reply'
import { type FeedPost, preparePosts } from '@/features/community/post'
import { launched } from '@/store/launched'
import { usePagedList } from '@/ui/lists/usePagedList'

/** Posts that go with the one on the page. */
export const useRelatedPosts = (id: Id) =>
  usePagedList<FeedPost>({
    key: ({ id }) => id,
    async load() {
      await launched
      const reply = await getThreadRecommend({ id })
      return isOk(reply) ? { items: preparePosts(reply.data), end: true } : reply
    },
  })
