import { computed, ref } from 'vue'
import { type HomeForum, indexThread } from '@/api/posts'
import type { PostRecord } from '@/api/records'
import { isOk } from '@/api/reply'
import { hasJoined } from '@/features/community/forum'
import { sharedPosts } from '@/features/community/post'
import { sharedRecords } from '@/store/records'
import { usePagedList } from '@/ui/lists/usePagedList'

/** Posts of the joined forums. */
export function useForumFeed() {
  const followed = ref<HomeForum[]>([])
  const recommended = ref<HomeForum[]>([])
  const feed = usePagedList<PostRecord>({
    async load(page) {
      const reply = await indexThread.forum({ page })
      if (!isOk(reply)) return reply
      const { forum_follow, forum_list, thread_list } = reply.data.forum
      if (page === 1) {
        // The answer may not say that the member has joined these forums.
        followed.value = sharedRecords(
          'forum',
          forum_follow?.list?.map(forum => ({ ...forum, is_member: forum.is_member ?? 1 })),
        )
        recommended.value = sharedRecords('forum', forum_list)
      }
      const items = sharedPosts(thread_list)
      return { items, end: !items.length }
    },
  })
  /** Forums that the member has just joined are there at once, and those just left are gone. */
  const joined = computed(() => {
    const stayed = followed.value.filter(hasJoined)
    const known = new Set(followed.value.map(({ id }) => id))
    const added = recommended.value.filter(forum => hasJoined(forum) && !known.has(forum.id))
    // The site sends ten at most.
    return [...added, ...stayed].slice(0, Math.max(10, stayed.length))
  })
  return { feed, joined, recommended }
}
