/*
 * Gives the post page its like, collect, follow and share actions. The presence of eventId decides
 * between the calls for an activity and those for a post. Likes and collections pass the login
 * check first; an activity's record is changed here through tryChange, while a post's is left to
 * the post feature.
 */
import { doSupport } from '@/api/common'
import { eventCollect } from '@/api/event'
import { type Id, infoOf } from '@/api/reply'
import { deployAddress } from '@/api/settings'
import { collectPost, usePostLike } from '@/features/post'
import { toAddress } from '@/kit/address'
import { copyText } from '@/kit/device'
import { toast } from '@/kit/dialogs'
import { useStore } from '@/store/root'
import { singly } from '@/ui/singly'
import { tryChange } from '@/ui/tryChange'
import type { Reading } from './reading'

/**
 * Calling it twice restores the mark: unset with a count of "4" becomes 1 and 5, then 0 and 4. A
 * missing count starts at 0.
 */
function flip(record: Reading, flag: 'is_support' | 'is_collect', count: 'support_count' | 'collect_count') {
  const isOn = !Number(record[flag] ?? 0)
  record[flag] = isOn ? 1 : 0
  record[count] = Number(record[count] ?? 0) + (isOn ? 1 : -1)
}

/** What a reader does with the post or activity on the page. */
export function useReaderActions(post: () => Reading, eventId?: Id) {
  const store = useStore()
  const { like: likePost } = usePostLike('已取消点赞')

  async function likeEvent(event_id: Id) {
    // Held for the whole action, so the change and the message concern the same record even if the
    // page gets a new one.
    const record = post()
    const reply = await tryChange(
      () => flip(record, 'is_support', 'support_count'),
      doSupport('event', event_id),
    )
    // The record is already flipped here, so is_support tells the new state.
    if (reply) toast(record.is_support ? infoOf(reply) : '已取消点赞')
  }

  async function collectEvent(event_id: Id) {
    const record = post()
    const reply = await tryChange(
      () => flip(record, 'is_collect', 'collect_count'),
      eventCollect({ event_id }),
    )
    if (reply) toast(infoOf(reply))
  }

  // The login check runs inside singly as well, not just the action.
  const forMembers = (action: () => Promise<unknown>) =>
    singly(async () => {
      if (await store.checkLogin()) await action()
    })

  return {
    like: forMembers(() => (eventId ? likeEvent(eventId) : likePost(post()))),
    collect: forMembers(() => (eventId ? collectEvent(eventId) : collectPost(post()))),

    // Marks the record alone; no request is sent from here.
    authorFollowed: () => void (post().user.is_follow = 1),

    async share() {
      // usePostRecord reads activityId for an activity and id for a post, so the link must name
      // the right one.
      const which = eventId ? { activityId: eventId } : { id: post().id }
      await copyText(toAddress(`${deployAddress}packageA/post-page/post-page`, { ...which, h5guide: 1 }))
      toast('复制链接成功')
    },
  }
}
