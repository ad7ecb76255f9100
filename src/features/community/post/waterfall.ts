import { isFilm, ratioOf } from '@/api/recordRules'
import type { PostRecord } from '@/api/records'
import { cutImage } from '@/ui/pictures/cutImage'
import { linesOf } from './cardBody'

/** The height in rpx of a post's cover in a column 340 rpx wide. Very wide and very tall pictures are cut. */
export function coverHeight(post: PostRecord) {
  if (isFilm(post)) {
    const [width, height] = post.video_cover_pu_size ?? post.video_cover_size ?? []
    return (ratioOf({ width, height }) ?? 0) > 4 / 3 ? 255 : 452
  }
  const [first] = post.image ?? []
  if (!first) return post.image ? 0 : 452
  const ratio = ratioOf(first) ?? 2
  if (ratio >= 4 / 3) return 255
  if (ratio <= 3 / 4) return 452
  return (Math.round(34_000 / Number(first.width)) / 100) * Number(first.height)
}

export function pictureCover(post: PostRecord) {
  const { cover, image } = post
  const address = cover || image?.[0]?.image || ''
  return address.includes('upload_type/Tencent_COS')
    ? cutImage(address, 'fill', 167, coverHeight(post) / 2)
    : address
}

/** How many lines a title takes, one or two. It is calculated from the text, without drawing the card. */
function titleLines({ title, summary }: PostRecord, width: number) {
  const text = title || summary || ''
  if (text.length > 60) return 2
  return linesOf(text.replace(/<[^>]*>|\s*\n\s*/g, ' '), width) > 1 ? 2 : 1
}

/**
 * The places of cards in two columns, in px: each goes into the column that is shorter so far. `rpx` and `em` are
 * the sizes of these units in px.
 */
export function layWaterfall(posts: PostRecord[], rpx: number, em: number) {
  const ends: [number, number] = [0, 0]
  const places = posts.map((post, index) => {
    const lines = titleLines(post, (310 * rpx) / (0.9375 * em))
    const height = Math.round((coverHeight(post) + 16) * rpx + lines * 1.3125 * em + 40)
    const column = ends[0] <= ends[1] ? 0 : 1
    const top = ends[column]
    ends[column] += height + Math.round(14 * rpx)
    return { index, column, top, height, lines }
  })
  return { places, height: Math.max(...ends) }
}
