import { linkToPage } from '@/api/settings'
import type { PostRecord } from '@/api/records'
import { type Query, toAddress } from '@/kit/address'
import type { SharePlace } from '@/kit/shell'
import { useStore } from '@/store/root'
import { excerpt } from '@/ui/sheets/share'
import { copyAndTell, shareCounted } from '@/ui/sheets/shareWithApp'

const linkTo = (query: Parameters<typeof toAddress>[1]) =>
  linkToPage(toAddress('/packageC/immersive-browse/immersive-browse', query))

/** The part of the viewer's address that names its list. */
const listIn = ({ channelId, fId, type, tid, immersionShowTime }: Query) => ({
  channelId,
  fId,
  type,
  tid,
  immersionShowTime,
})

/** `opening`: the address with which the viewer was opened. */
export function copyVideoLink({ id }: PostRecord, opening: Query) {
  const { immersiverIndex, immersiverPage } = opening
  return copyAndTell(linkTo({ id, ...listIn(opening), immersiverIndex, immersiverPage }))
}

/** Sends a video to a chat, or shows it in the member's moments. Its link also opens the list, to swipe on. */
export async function shareVideo(post: PostRecord, index: number, opening: Query, place: SharePlace) {
  const { id, title = '', summary = '', video_cover_pu } = post
  const link = linkTo({
    id,
    ...listIn(opening),
    immersiverIndex: index,
    immersiverPage: opening.immersiverPage,
    isShare: 1,
    code: useStore().shareCode,
  })
  await shareCounted(place, { title, desc: excerpt(summary), imgUrl: video_cover_pu, link })
}
