/*
 * Loads the feed of forum posts page by page and takes the joined and recommended forums from the
 * same answers.
 */
import { ref } from 'vue'
import { type HomeForum, indexThread } from '@/api/com'
import { isOk } from '@/api/reply'
import { type FeedPost, preparePosts } from '@/features/post'
import { usePagedList } from '@/ui/usePagedList'

/** Posts of the joined forums. */
export function useForumFeed() {
  const joined = ref<HomeForum[]>([])
  const recommended = ref<HomeForum[]>([])
  const feed = usePagedList<FeedPost>({
    key: post => post.id,
    async load(page) {
      const reply = await indexThread('forum', page)
      if (!isOk(reply) || !reply.data.forum) return
      const { forum_follow, forum_list = [], thread_list } = reply.data.forum
      // Only the first page sets the forums, so loading on leaves them alone.
      if (page === 1) {
        joined.value = forum_follow?.list ?? []
        recommended.value = forum_list
      }
      const items = preparePosts(thread_list, page)
      // A short page doesn't end the feed, only one without posts.
      return { items, end: !items.length }
    },
  })
  return { feed, joined, recommended }
}
