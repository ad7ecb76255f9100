/*
 * Turns the taps on a post's card into requests, page changes and sheets. The post is read through
 * its getter at each tap. Sheets and the place in the immersive viewer come from the list around
 * the card; without one, the sheet calls do nothing and videos open as posts.
 */
import { type Id, infoOf, isOk } from '@/api/reply'
import { eventCollect } from '@/api/event'
import type { ForumRecord } from '@/api/records'
import { getFidPower } from '@/api/vyapi'
import { toAddress } from '@/kit/address'
import { toast } from '@/kit/dialogs'
import { push } from '@/kit/navigation'
import { useStore } from '@/store/root'
import type { FeedPost } from './feed'
import { useListHost } from './listHost'
import { openPost } from './openPost'
import { usePostLike } from './usePostLike'

/** What the taps on a card do. `inFeed`: on the cards of the home tab and the forums. */
export function usePostCard(post: () => FeedPost, inFeed: boolean) {
  const store = useStore()
  const { sheets, placeOf } = useListHost()
  const { like } = usePostLike()

  async function collectEvent() {
    const { event } = post()
    if (!event || !(await store.checkLogin())) return
    const reply = await eventCollect({ event_id: event.id }).catch(() => undefined)
    if (!reply) return toast('网络繁忙')
    // The mark flips only after the back end agreed: "1" becomes 0, while 0 or a missing value
    // becomes 1.
    if (isOk(reply)) event.is_collect = Number(event.is_collect) ? 0 : 1
    toast(infoOf(reply))
  }

  async function openForum(id: Id) {
    const forumPage = toAddress('/packageA/forum-detail/normal', { fid: id })
    // Cards in the feed go straight to the forum; elsewhere `audit` must be 1, or the join sheet
    // gets the same answer.
    if (inFeed) return push(forumPage)
    const reply = await getFidPower({ fid: id, action: 'audit' }).catch(() => undefined)
    if (!reply) return toast('网络繁忙')
    if (!isOk(reply)) return toast(infoOf(reply))
    return Number(reply.data.audit) === 1 ? push(forumPage) : sheets.value?.showJoinBlock(id, reply.data)
  }

  return {
    collectEvent,
    openForum,
    open: () => openPost(post(), { handOver: inFeed, immersive: placeOf(post()) }),
    async openComments() {
      // No `immersive` is passed, so a video opens as a post, too.
      if (!inFeed || (await store.checkLogin())) await openPost(post(), { comment: true, handOver: inFeed })
    },
    like: () => like(post()),
    showManagement: () => sheets.value?.showManagement(post()),
    showForums: (forums: ForumRecord[]) => sheets.value?.showForums(forums),
  }
}
