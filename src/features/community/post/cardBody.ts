import { isActivity, isFilm, isQuestion, isQuestionnaire, isShortPost } from '@/api/recordRules'
import type { Mention, PostRecord } from '@/api/records'
import { isOn } from '@/api/reply'

/** Whether a post has a video. The id of a video may be a word. */
export const isVideo = (post: PostRecord) => isFilm(post) || Boolean(post.video_id && post.video_id !== '0')

/** The picture beside or above the title. */
function coverOf(post: PostRecord) {
  const { cover, image, question } = post
  if (isFilm(post)) return undefined
  if (isQuestionnaire(post) && question?.image) return question.image
  if (isQuestion(post) && image?.[0]) return image[0].image
  return cover ?? (image?.length === 1 ? image[0]?.image : undefined)
}

/** What a card says of a post, whatever its kind. */
export function cardBody(post: PostRecord) {
  const { type, question, event, pay_set, need_pay } = post
  const cover = isShortPost(post) || isVideo(post) ? undefined : coverOf(post)
  const beside = Boolean(cover) && (type > 10 || post.cover_mode === 'left_and_right')
  const titles = { 11: question?.title, 13: event?.title } as Partial<Record<number, string>>
  const texts = { 11: question?.content, 13: event?.content || event?.summary } as typeof titles
  const isFree = !Number(need_pay ?? 0) || isOn(pay_set?.content_pay)
  return {
    cover,
    /** The picture stands beside the title, not above it. */
    beside,
    title: titles[type] || post.title || '',
    text: texts[type] || post.summary || '',
    hasSummary: !isActivity(post) && !beside && Boolean(pay_set) && isFree,
  }
}

export const videoCover = ({ animated_cover, cover, video_cover }: PostRecord, moving: boolean) =>
  (moving && animated_cover) || cover || video_cover

/** The pictures that a card draws in a grid of their own. */
export function picturesOf(post: PostRecord) {
  const { image, image_170_170, image_show_type = 3, need_pay, pay_set } = post
  const isShort = isShortPost(post)
  if (post.type !== 1 || !image?.[0]?.image || (!isShort && image.length < 2)) return undefined
  const isPinned = isOn(post.index_top)
  if (!isShort && Number(image_show_type) === 4 && !isPinned) return undefined
  const small = image.length > 1 ? image_170_170 : undefined
  const unpaid = Boolean(Number(need_pay ?? 0))
  return {
    images: image.map((picture, index) => ({ ...picture, image_170_170: small?.[index]?.image })),
    isShort,
    most: isShort ? 9 : isPinned ? 3 : Number(image_show_type),
    unpaid,
    locked: unpaid && isOn(pay_set?.picture_pay),
  }
}

/** Departments first. Where nobody is mentioned, a list may be "0" or hold nothing for its first entry. */
export const mentionsOf = ({ at_department, at_user }: Pick<PostRecord, 'at_department' | 'at_user'>) =>
  [at_department, at_user]
    .flatMap((list): Mention[] => (Array.isArray(list) ? list : []))
    .filter(Boolean)
    .filter(({ dep_name, nickname }) => dep_name || nickname)

export const hasGoods = ({ product_id, column_id }: PostRecord) =>
  [product_id, column_id].some(list => list?.[0]?.length)

/** Lines of a card that a text fills, where one holds `width` Chinese characters. */
export const linesOf = (text: string, width: number) =>
  // An emoji is as wide as one or two characters.
  text
    .replace(/\[\w+\]/g, '口口')
    .split('\n')
    .reduce((lines, line) => {
      const latin = line.match(/[ -~]/g)?.length ?? 0
      return lines + Math.max(1, Math.ceil((line.length - latin / 2) / width))
    }, 0)

const warnings: Partial<Record<string, string>> = {
  1: '内容可能引人不适，请谨慎观看',
  2: '内容含有高危险行为，请勿模仿',
  3: '请理性适度消费',
  4: '未成年人请在监护人指导下浏览',
}

/** What the author of a video declares about it, with a warning if it needs one. */
export function declarationOf({ statement: declared }: PostRecord): string | undefined {
  const { statement, statement_value, other_statement } = declared ?? {}
  const warning = warnings[String(other_statement)]
  // 6: nothing to declare.
  if (Number(statement) === 6) return warning
  return statement_value && [statement_value, warning].filter(Boolean).join(';')
}
