import { doSupport } from '@/api/common'
import { eventCollect } from '@/api/event'
import { isMarked, setMark } from '@/api/recordRules'
import { type Id, infoOf } from '@/api/reply'
import { collectPost, showCollected, usePostLike } from '@/features/community/post'
import { toast } from '@/kit/dialogs'
import { useStore } from '@/store/root'
import { singly } from '@/ui/singly'
import { tryChange } from '@/ui/tryChange'
import { tryLike } from '@/ui/tryLike'
import type { Reading } from './reading'

/** What a reader does with the post or activity on the page. */
export function useReaderActions(post: () => Reading, eventId?: Id) {
  const store = useStore()
  const { like: likePost } = usePostLike('已取消点赞')

  const likeEvent = (event_id: Id) =>
    tryLike(post(), doSupport('event', event_id), { show: liked => setMark(post(), 'support', liked) })

  async function collectEvent(event_id: Id) {
    const change = () => {
      setMark(post(), 'collect', !isMarked(post(), 'collect'))
      showCollected(post(), post().is_collect ? 1 : 0)
    }
    const reply = await tryChange(change, eventCollect({ event_id }))
    if (!reply) return
    toast(infoOf(reply))
    // The back end turns it over from what it was there, and tells only in words what it is now.
    if (isMarked(post(), 'collect') === (infoOf(reply) === '取消收藏成功')) change()
  }

  const forMembers = (action: () => Promise<unknown>) =>
    singly(async () => {
      if (await store.checkLogin()) await action()
    })

  return {
    like: forMembers(() => (eventId ? likeEvent(eventId) : likePost(post()))),
    collect: forMembers(() => (eventId ? collectEvent(eventId) : collectPost(post()))),

    authorFollowed: () => void (post().user.is_follow = 1),
  }
}
