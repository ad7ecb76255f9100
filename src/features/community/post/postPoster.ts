/*
 * Lays out the poster of a post as rows of positioned parts and leaves the drawing to other code.
 * `postPoster` first settles the picture for the head, then `layoutOf` stacks head, text, media
 * and foot. Each row counts `y` from its own top, so text and media can change places without new
 * coordinates. Callers have to tell a layout from a string, which carries the reason why there is
 * no poster.
 */
import { getShareContent } from '@/api/posts'
import { isActivity, isFilm, isShortPost } from '@/api/recordRules'
import type { PostRecord } from '@/api/records'
import { infoOf, isOk, isOn } from '@/api/reply'
import { getStaticFilePath } from '@/api/settings'
import { useInit } from '@/store/init'
import type { PosterLayout, PosterRow } from '@/ui/pictures/drawPoster'
import { buildShareInfo } from '@/ui/sheets/share'
import { cardBody } from './cardBody'
import { invitingLinkTo } from './sharePost'

const width = 610
const margin = 32
/**
 * The room between the two margins: 610 - 64 = 546.
 */
const inner = width - 2 * margin

/** The poster of a post, or the words that say why there is none. */
export async function postPoster(post: PostRecord) {
  // Only posts have a picture for their poster, and the id may be the activity's own.
  if (isActivity(post)) return layoutOf(post)
  const reply = await getShareContent({ id: post.id, type: 'thread' })
  // A failure gives a string instead of a layout: the reply's own words, or a fixed sentence when
  // it has none.
  return isOk(reply) ? layoutOf(post, reply.data.share_background) : infoOf(reply) || '海报生成失败，请重试'
}

/** What the poster shows, from the top down. `background` lies behind its head. */
function layoutOf(post: PostRecord, background?: string): PosterLayout {
  const { desc = '' } = buildShareInfo(post)
  const text: PosterRow = {
    parts: [
      {
        // The text was cut at 80 characters.
        text: desc.length === 80 ? `${desc}…` : desc,
        x: margin,
        y: 28,
        width: inner,
        size: 28,
        lines: 5,
        color: '#4a4a4a',
      },
    ],
  }
  const media = mediaOf(post)
  const body = isShortPost(post) ? [text, media] : [media, text]
  return { width, rows: [headOf(post, background), ...body, footOf(post)] }
}

/**
 * Parts go from back to front, so their order matters: the blue fill stands in where there is no
 * background, and the dark layer has to come after the picture but before the letters. The white
 * disc of 60 leaves a rim of 2 around the avatar of 56.
 */
function headOf(post: PostRecord, background?: string): PosterRow {
  const { website_name, default_avatar } = useInit().config
  const { avatar_64, avatar, nickname } = post.user
  const head = { x: 0, y: 0, width, height: 308 }
  const white = { x: margin, width: inner, color: '#fff' }
  return {
    height: 308,
    parts: [
      { fill: '#5b7fb5', ...head },
      { pictures: [background], ...head },
      // Keeps white letters readable on any picture.
      { fill: 'rgba(0, 0, 0, 0.4)', ...head },
      { text: website_name, ...white, y: 24, size: 24 },
      { text: cardBody(post).title, ...white, y: 74, size: 38, bold: true, lines: 2 },
      { fill: '#fff', x: margin, y: 216, width: 60, height: 60, radius: 30 },
      {
        pictures: [avatar_64 || avatar, default_avatar],
        x: margin + 2,
        y: 218,
        width: 56,
        height: 56,
        radius: 28,
      },
      { text: nickname, ...white, x: margin + 76, y: 225, width: 460, size: 28 },
    ],
  }
}

/**
 * Gives one wide cover, one wide picture or a grid of at most six. A post with none of these gets
 * a row without parts.
 */
function mediaOf(post: PostRecord): PosterRow {
  const { video_cover, cover, question, image_170_170, image = [], pay_set } = post
  // Short posts pass over any cover and go on to their own pictures below.
  const covering = !isShortPost(post) && (video_cover || cover || question?.image)
  const wide = { x: margin, y: 28, width: inner, height: 270, radius: 12 }
  if (covering) {
    const play = getStaticFilePath('forum/poster-play.png')
    // Centred on the cover: x = 305 - 45 = 260 and y = 28 + 135 - 45 = 118, where 135 is half the
    // cover's height.
    const middle = { x: width / 2 - 45, y: 28 + 135 - 45, width: 90, height: 90, radius: 45 }
    const badge = [
      { fill: 'rgba(0, 0, 0, 0.65)', ...middle },
      { pictures: [play], x: middle.x + 20, y: middle.y + 20, width: 50, height: 50 },
    ]
    return { parts: [{ pictures: [covering], ...wide }, ...(isFilm(post) ? badge : [])] }
  }

  const side = 168
  // (546 - 168) / 2 = 189, so columns start at 32, 221 and 410, and the last ends at 578, right at
  // the margin. Rows use the same step, which leaves gaps of 21 both ways.
  const step = (inner - side) / 2
  const small = image_170_170?.length ? image_170_170 : image
  const boxes =
    image.length === 1
      ? [wide]
      : small.slice(0, 6).map((_, index) => ({
          x: margin + (index % 3) * step,
          y: 28 + Math.floor(index / 3) * step,
          width: side,
          height: side,
          radius: 12,
        }))
  // A missing `status` counts as 1, so `picture_pay` alone then decides.
  const isPaid = isOn(pay_set?.picture_pay) && isOn(pay_set?.status ?? 1)
  const pictures = boxes.flatMap((box, index) => [
    { fill: '#f0f1f3', ...box },
    { pictures: [image.length === 1 ? image[0]?.image : small[index]?.image], ...box },
    ...(isPaid
      ? [{ pictures: ['payImg.png'], x: box.x + box.width - 80, y: box.y, width: 80, height: 40 }]
      : []),
  ])
  // Without a sixth box nothing is hidden. Nine small pictures put "+3" on the sixth, while
  // exactly six need no badge.
  const last = boxes[5]
  if (!last || small.length <= 6) return { parts: pictures }
  const corner = { x: last.x + side - 60, y: last.y + side - 60, width: 60 }
  return {
    parts: [
      ...pictures,
      { fill: 'rgba(0, 0, 0, 0.6)', ...corner, height: 60, radius: 12 },
      {
        text: `+${small.length - 6}`,
        ...corner,
        y: corner.y + 12,
        size: 24,
        color: '#fff',
        bold: true,
        centered: true,
      },
    ],
  }
}

const footOf = (post: PostRecord): PosterRow => {
  // The words start at 32 + 144 = 176, which is 24 beyond the right edge of the code.
  const grey = { x: margin + 144, width: 400, size: 24, color: '#8a8f99' }
  return {
    height: 28 + 120 + 36,
    parts: [
      { qr: invitingLinkTo(post), x: margin, y: 28, size: 120 },
      { text: '长按识别二维码', ...grey, y: 50 },
      { text: '查看详情', ...grey, y: 90 },
    ],
  }
}
