import { computed } from 'vue'
import { isMarked } from '@/api/recordRules'
import type { ForumRecord, PostRecord } from '@/api/records'
import { type Id, isLost, isOk, isOn, isSameId, reasonOf, wordsOf } from '@/api/reply'
import { getFidPower } from '@/api/forumAccess'
import { forumIndex } from '@/api/forums'
import { toAddress } from '@/kit/address'
import { toast } from '@/kit/dialogs'
import { push, topPage } from '@/kit/navigation'
import { useStore } from '@/store/root'
import { unlessLeft } from '@/ui/unlessLeft'
import { collectActivity } from './collectActivity'
import { useListHost } from './listHost'
import { openPost } from './openPost'
import { usePostLike } from './usePostLike'

/** What the taps on a card do. `inFeed`: on the cards of the home tab and the forums. */
export function usePostCard(post: () => PostRecord, inFeed: boolean) {
  const store = useStore()
  const { sheets, immersive } = useListHost()
  const like = usePostLike()

  /** Where a list doesn't tell it of the activity itself, its post does. */
  const isCollected = computed(() => isOn(post().event?.is_collect ?? post().is_collect))
  async function openForum(id: Id) {
    const { route, query } = topPage.value ?? {}
    if (route === 'packageA/forum-detail/normal' && isSameId(query?.fid, id)) return
    const forumPage = toAddress('/packageA/forum-detail/normal', { fid: id })
    // In a feed the forum's home itself turns away whoever may not look in; other cards offer to apply at once.
    if (inFeed) return push(forumPage)
    const reply = await unlessLeft(getFidPower({ fid: id, action: 'audit' }))
    if (!reply) return
    if (!isOk(reply)) return toast(reasonOf(reply))
    if (Number(reply.data.audit) === 1) return push(forumPage)
    // Newcomers have to apply. Only the forum itself tells who is in already.
    const home = await unlessLeft(forumIndex({ fid: id }))
    if (!home) return
    if (isLost(home)) return toast(wordsOf(home))
    if (isOk(home) && isMarked(home.data.forum, 'member')) return push(forumPage)
    return (await sheets())?.showJoinBlock(id, reply.data)
  }

  return {
    isCollected,
    collectEvent: () => collectActivity(post(), isCollected.value),
    openForum,
    open: () => openPost(post(), { immersive: immersive() }),
    async openComments() {
      if (!inFeed || (await store.checkLogin())) await openPost(post(), { comment: true })
    },
    like: () => like(post()),
    showManagement: async () => (await sheets())?.showManagement(post),
    showForums: async (forums: ForumRecord[]) => (await sheets())?.showForums(forums),
  }
}
