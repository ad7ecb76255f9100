import { ref } from 'vue'
import { getThreadRecommend } from '@/api/posts'
import { type Id, isOk } from '@/api/reply'
import { type FeedPost, preparePosts } from '@/features/community/post'
import { launched } from '@/store/launched'

/** Posts that go with the one on the page. */
export function useRelatedPosts(id: Id) {
  const related = ref<FeedPost[]>([])
  return {
    related,
    async loadRelated() {
      await launched
      const reply = await getThreadRecommend({ id })
      if (isOk(reply)) related.value = preparePosts(reply.data)
    },
  }
}
