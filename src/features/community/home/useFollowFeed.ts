import { ref } from 'vue'
import { type FollowedUser, indexThread } from '@/api/posts'
import type { PostRecord } from '@/api/records'
import { isOk } from '@/api/reply'
import { sharedPostsBy } from '@/features/community/post'
import { on } from '@/store/events'
import { useStore } from '@/store/root'
import { usePagedList } from '@/ui/lists/usePagedList'

/** Posts of the followed members. Guests get one page of other posts. */
export function useFollowFeed() {
  const store = useStore()
  const users = ref<FollowedUser[]>([])
  /** The member has followed or unfollowed somebody since the list was loaded. */
  const isOutdated = ref(false)
  on('followed', () => (isOutdated.value = true))

  const feed = usePagedList<PostRecord>({
    async load(page) {
      const reply = await indexThread.follow({ page })
      if (!isOk(reply)) return reply
      const { user, post } = reply.data.user
      if (page === 1) {
        users.value = user ?? []
        isOutdated.value = false
      }
      return { items: sharedPostsBy('followed', post), end: !post?.length || !store.hasLogin }
    },
  })
  return { feed, users, isOutdated }
}
