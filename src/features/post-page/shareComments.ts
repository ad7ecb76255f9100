import type { PostRecord } from '@/api/records'
import { deployAddress } from '@/api/settings'
import { toAddress } from '@/kit/address'
import { copyText } from '@/kit/device'
import { toast } from '@/kit/dialogs'
import { buildShareInfo } from '@/ui/sheets/share'
import { shareCounted } from '@/ui/sheets/shareWithApp'

const linkTo = ({ id }: PostRecord) => toAddress(`${deployAddress}packageC/immersive-browse/comment`, { id })

export async function copyCommentsLink(post: PostRecord) {
  await copyText(linkTo(post))
  toast('复制链接成功')
}

/** Sends the comments on a post to a chat, or shows them in the member's moments. */
export const shareComments = (post: PostRecord, place: 'chat' | 'moments') =>
  shareCounted(place, { ...buildShareInfo(post, post.image), link: linkTo(post) })
