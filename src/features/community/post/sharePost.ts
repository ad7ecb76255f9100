import { isActivity } from '@/api/recordRules'
import type { PostRecord } from '@/api/records'
import { linkToPage } from '@/api/settings'
import { toAddress } from '@/kit/address'
import type { SharePlace } from '@/kit/shell'
import { useStore } from '@/store/root'
import { buildShareInfo } from '@/ui/sheets/share'
import { copyAndTell, shareCounted } from '@/ui/sheets/shareWithApp'

/** Activities have ids of their own. */
const linkTo = (post: PostRecord, more: Record<string, string> = {}) => {
  const which = isActivity(post) && post.event ? { activityId: post.event.id } : { id: post.id }
  return linkToPage(toAddress('/packageA/post-page/post-page', { ...which, h5guide: 1, ...more }))
}

/** A link that also tells the site which member has sent it. */
export const invitingLinkTo = (post: PostRecord) => linkTo(post, { code: useStore().shareCode })

/** Sends a post or an activity to a chat, or shows it in the member's moments. */
export async function sharePost(post: PostRecord, place: SharePlace) {
  const [forum] = [post.forum].flat()
  const shared = isActivity(post) ? { ...post, type: 0 as const } : post
  const card = { ...buildShareInfo(shared, post.image, forum?.logo), link: invitingLinkTo(post) }
  // No id for an activity: it may be the activity's own, not its post's.
  await shareCounted(place, card, isActivity(post) ? undefined : post.id)
}

export const copyPostLink = (post: PostRecord) => copyAndTell(linkTo(post))
