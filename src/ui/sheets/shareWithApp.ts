import { shareCount } from '@/api/counters'
import type { Id } from '@/api/reply'
import { drawnAt, jpegOf, loadPicture } from '@/kit/canvas'
import { copyText, systemName } from '@/kit/device'
import { showLoading, toast } from '@/kit/dialogs'
import { canShare, canSharePictures, sharePage } from '@/kit/otherApps'
import type { SharePlace } from '@/kit/shell'
import { useInit } from '@/store/init'

interface Shared {
  title: string
  desc?: string
  imgUrl?: string
  /** Whole address. */
  link: string
}

/** Copies a text, such as a link, and says `told` once it is done. */
export async function copyAndTell(text: string, told = '复制链接成功') {
  toast((await copyText(text)) ? told : '复制失败')
}

/** Chats show a picture of this width and take no larger one. */
const width = 80

async function thumbnailOf(address: string) {
  const picture = await loadPicture(address)
  return picture && jpegOf(drawnAt(picture, width / picture.naturalWidth))
}

/** Shares a page of the site in a chat or the member's moments, and tells them how it went. True when it worked. */
export async function shareWithApp(place: SharePlace, { title, desc = '', imgUrl, link }: Shared) {
  if (!canShare) {
    await copyAndTell(link, '链接已复制，请粘贴到聊天中分享')
    return false
  }
  const { share_picture } = useInit().config
  // Moving pictures are refused.
  const own =
    canSharePictures &&
    imgUrl &&
    !imgUrl.includes('.gif') &&
    (await showLoading(thumbnailOf(imgUrl), '请稍候'))
  const outcome = await sharePage(place, { title, summary: desc, link, picture: own || share_picture })
  if (outcome === 'failed') toast('分享失败')
  if (outcome === 'done') toast('分享成功')
  return outcome === 'done'
}

/** Shares something of which the site counts the shares. */
export async function shareCounted(place: SharePlace, shared: Shared, thread_id?: Id) {
  if (await shareWithApp(place, shared)) await shareCount({ platform: systemName, thread_id })
}
