import { doSupport } from '@/api/posts'
import { isMarked, setMark } from '@/api/recordRules'
import type { Id } from '@/api/reply'
import { collectActivity, collectPost, usePostLike } from '@/features/community/post'
import { useStore } from '@/store/root'
import { singly } from '@/ui/singly'
import { tryLike } from '@/ui/tryLike'
import type { Reading } from './reading'

/** What a reader does with the post or activity on the page. */
export function useReaderActions(post: () => Reading, eventId?: Id) {
  const store = useStore()
  const { like: likePost } = usePostLike('已取消点赞')

  const likeEvent = (event_id: Id) =>
    tryLike(post(), doSupport('event', event_id), { show: liked => setMark(post(), 'support', liked) })

  const forMembers = (action: () => Promise<unknown>) =>
    singly(async () => {
      if (await store.checkLogin()) await action()
    })

  return {
    like: forMembers(() => (eventId ? likeEvent(eventId) : likePost(post()))),
    collect: forMembers(() =>
      eventId ? collectActivity(post(), eventId, isMarked(post(), 'collect')) : collectPost(post()),
    ),

    authorFollowed: () => void (post().user.is_follow = 1),
  }
}
