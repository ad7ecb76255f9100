import type { InitConfig } from '@/api/initConfig'
import {
  contentOrSummary,
  isActivity,
  isArticle,
  isFilm,
  isQuestion,
  questionnaireOf,
} from '@/api/recordRules'
import type { PostRecord } from '@/api/records'
import { isOn } from '@/api/reply'
import { isIos } from '@/kit/device'

/** The pictures of a post. Without any, its list may be "" or hold an empty text. */
export const imagesOf = ({ image }: PostRecord) => (image?.[0]?.image ? image : [])

export const isUnpaid = ({ need_pay }: PostRecord) => Boolean(Number(need_pay ?? 0))

/** Whether the reader can buy the rest of a post here: on iPhones only with tokens. */
export const isOnSale = (post: PostRecord) =>
  isUnpaid(post) && (!isIos || Number(post.pay_set?.pay_type) === 2)

/** Whether all of the text has to be paid for. Otherwise the back end sends the free part. */
export const isTextLocked = (post: PostRecord) =>
  isArticle(post) &&
  isUnpaid(post) &&
  Boolean(Number(post.pay_set?.content_pay)) &&
  !Number(post.pay_set?.content_rate)

/** How pictures are shown apart from the text, if at all: newer articles have them inside the text. */
export function picturePlace(post: PostRecord, { community, editor_end_time }: InitConfig) {
  const { type, is_weibo, from, create_new_time, is_announce } = post
  if (!imagesOf(post).length) return undefined
  const isOld = from !== 'HouTai' && Number(create_new_time) < Number(editor_end_time)
  const isApart = isOn(is_weibo) || from === 'grab' || isOld
  if (isQuestion(post)) return 'grid'
  if (isOn(community.cover_show)) return isApart ? 'grid' : undefined
  const mayLead = isFilm(post) || (type === 1 && !isOn(is_announce) && from !== 'PC')
  return Boolean(Number(is_weibo ?? 0)) && mayLead && isApart ? 'swiper' : undefined
}

/** The cover of a post: its address, and its height as a share of the width. */
export function coverOf(post: PostRecord) {
  const { cover, cover_mode, image, question } = post
  const own = isActivity(post) || isArticle(post) ? cover : undefined
  // A card of an activity has its cover among the pictures.
  const src = question?.image || own || (isActivity(post) && image?.[0]?.image)
  const isHigh = isActivity(post) || (question?.cover_mode ?? cover_mode) === 'left_and_right'
  return src ? { src, ratio: isHigh ? 3 / 4 : 9 / 16 } : undefined
}

/** What it costs to see all of a post. */
export function payText(post: PostRecord, config: InitConfig) {
  const { pay_set: pay, file } = post
  if (!pay) return ''
  const type = Number(pay.pay_type ?? 0)
  const unit = ['元', config.com_thread_pay_score_name, config.token_name][type] ?? ''
  const parts = [
    isOn(pay.content_pay) && contentOrSummary(post) && '内容',
    isOn(pay.file_pay) && file?.length && '附件',
    isOn(pay.picture_pay) && imagesOf(post).length && '图片',
  ].filter(Boolean)
  return `支付${type ? '' : '￥'} ${pay.pay_amount ?? 0} ${unit}解锁全部付费${parts.join('和')}`
}

const states: Partial<Record<string, string>> = {
  '0': '待审核',
  '-1': '已删除',
  '-2': '已驳回',
  '-3': '彻底删除',
}

/** Why a questionnaire can't be filled in. */
export const questionnaireState = (post: PostRecord) => states[String(questionnaireOf(post)?.status)]
