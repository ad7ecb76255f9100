import type { PostRecord } from '@/api/records'
import { linkToPage } from '@/api/settings'
import { toAddress } from '@/kit/address'
import type { SharePlace } from '@/kit/shell'
import { buildShareInfo } from '@/ui/sheets/share'
import { copyLink, shareCounted } from '@/ui/sheets/shareWithApp'

const linkTo = ({ id }: PostRecord) => linkToPage(toAddress('/packageC/immersive-browse/comment', { id }))

export const copyCommentsLink = (post: PostRecord) => copyLink(linkTo(post))

/** Sends the comments on a post to a chat, or shows them in the member's moments. */
export const shareComments = (post: PostRecord, place: SharePlace) =>
  shareCounted(place, { ...buildShareInfo(post, post.image), link: linkTo(post) })
