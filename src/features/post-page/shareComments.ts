import { shareCount } from '@/api/commonapi'
import type { PostRecord } from '@/api/records'
import { deployAddress } from '@/api/settings'
import { toAddress } from '@/kit/address'
import { copyText, systemName } from '@/kit/device'
import { toast } from '@/kit/dialogs'
import { buildShareInfo } from '@/ui/sheets/share'
import { shareWithApp } from '@/ui/sheets/shareWithApp'

const linkTo = ({ id }: PostRecord) => toAddress(`${deployAddress}packageC/immersive-browse/comment`, { id })

export async function copyCommentsLink(post: PostRecord) {
  await copyText(linkTo(post))
  toast('复制链接成功')
}

/** Sends the comments on a post to a chat, or shows them in the member's moments. */
export async function shareComments(post: PostRecord, place: 'chat' | 'moments') {
  if (!(await shareWithApp(place, { ...buildShareInfo(post, post.image), link: linkTo(post) }))) return
  await shareCount({ platform: systemName }).catch(() => {})
}
