import { deployAddress } from '@/api/settings'
import type { FeedPost } from '@/features/post'
import { type Query, toAddress } from '@/kit/address'
import { copyText } from '@/kit/device'
import { toast } from '@/kit/dialogs'
import { useStore } from '@/store/root'
import { shareCounted } from '@/ui/sheets/shareWithApp'

const viewer = `${deployAddress}packageC/immersive-browse/immersive-browse`

/** What names the list in an address of the viewer. */
const listIn = ({ channelId, fId, type, tid, immersionShowTime }: Query) => ({
  channelId,
  fId,
  type,
  tid,
  immersionShowTime,
})

/** `opening`: the address with which the viewer was opened. */
export async function copyVideoLink({ id }: FeedPost, opening: Query) {
  const { immersiverIndex, immersiverPage } = opening
  await copyText(toAddress(viewer, { id, ...listIn(opening), immersiverIndex, immersiverPage }))
  toast('复制链接成功')
}

/** Sends a video to a chat, or shows it in the member's moments; whoever opens it there can swipe on through its list. */
export async function shareVideo(post: FeedPost, index: number, opening: Query, place: 'chat' | 'moments') {
  const { id, title, summary, video_cover_pu, page } = post
  const link = toAddress(viewer, {
    id,
    ...listIn(opening),
    immersiverIndex: index,
    immersiverPage: page,
    isShare: 1,
    code: useStore().shareCode,
  })
  const desc = summary.slice(0, 80).replace(/<[^>]*>|[\r\n]/g, '')
  await shareCounted(place, { title, desc, imgUrl: video_cover_pu, link })
}
