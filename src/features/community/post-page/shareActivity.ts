import type { PostRecord } from '@/api/records'
import type { Id } from '@/api/reply'
import { linkToPage } from '@/api/settings'
import { toAddress } from '@/kit/address'
import type { SharePlace } from '@/kit/shell'
import { useStore } from '@/store/root'
import { buildShareInfo } from '@/ui/sheets/share'
import { copyLink, shareCounted } from '@/ui/sheets/shareWithApp'

const linkTo = (id: Id) =>
  linkToPage(toAddress('/packageC/activity/detail', { id, code: useStore().shareCode }))

export const copyActivityLink = (id: Id) => copyLink(linkTo(id))

/** Sends an activity to a chat, or shows it in the member's moments. */
export const shareActivity = (post: PostRecord, id: Id, place: SharePlace) =>
  shareCounted(place, { ...buildShareInfo({ ...post, type: 0 }, post.image), link: linkTo(id) })
