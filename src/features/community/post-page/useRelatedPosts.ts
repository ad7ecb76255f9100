import { getThreadRecommend } from '@/api/posts'
import { type Id, partOf } from '@/api/reply'
import { sharedPosts } from '@/features/community/post'
import { usePagedList, wholeList } from '@/ui/lists/usePagedList'

/** Posts that go with the one on the page. */
export const useRelatedPosts = (id: Id) =>
  usePagedList({ load: wholeList(() => partOf(getThreadRecommend({ id }), sharedPosts)) })
