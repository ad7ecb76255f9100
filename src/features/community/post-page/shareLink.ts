import type { Id } from '@/api/reply'
import { linkToPage } from '@/api/settings'
import { toAddress } from '@/kit/address'
import type { SharePlace } from '@/kit/shell'
import { useStore } from '@/store/root'
import { buildShareInfo } from '@/ui/sheets/share'
import { shareCounted } from '@/ui/sheets/shareWithApp'

export const linkToActivity = (id: Id) =>
  linkToPage(toAddress('/packageC/activity/detail', { id, code: useStore().shareCode }))
export const linkToComments = (id: Id) => linkToPage(toAddress('/packageC/immersive-browse/comment', { id }))

/** Sends a link about a post to a chat, or shows it in the member's moments. */
export const shareLink = (link: string, post: Parameters<typeof buildShareInfo>[0], place: SharePlace) =>
  shareCounted(place, { ...buildShareInfo(post, post.image), link })
