import { addToCount, parseTime } from '@/kit/format'
import type {
  Attachment,
  EventSummary,
  ForumRecord,
  Membership,
  Numeric,
  Picture,
  PostRecord,
  TopicRecord,
} from './records'
import { type Flag, isOn } from './reply'
import { siteNow } from './siteClock'

/** Posts have their kind as `type`, what is being written as `kind`. */
type Post = { type?: Numeric; kind?: Numeric; is_weibo?: Flag }
const numberOf = ({ type, kind = type }: Post) => Number(kind)
export const isFilm = (post: Post) => numberOf(post) === 6
/** It stands in the post's `question`. */
export const isQuestionnaire = (post: Post) => numberOf(post) === 11
/** What is said of it, such as its bounty, stands in the post's `answer`. */
export const isQuestion = (post: Post) => numberOf(post) === 12
/** It stands in the post's `event`. */
export const isActivity = (post: Post) => numberOf(post) === 13
/** Questions and questionnaires. */
export const wantsAnswers = (post: Post) => isQuestion(post) || isQuestionnaire(post)
/** A short post has a kind of its own only while it is written: 2. */
export const isShortPost = (post: Post) =>
  numberOf(post) === 2 || (numberOf(post) === 1 && isOn(post.is_weibo))
/** Whether a post's text is HTML from an editor. The texts of other posts are as they were typed. */
export const isArticle = (post: Post) => numberOf(post) === 1 && !isOn(post.is_weibo)

/** The questionnaire of a post. Posts of any type may have one. */
export const questionnaireOf = ({ qid, question }: Partial<PostRecord>) =>
  Number(qid ?? 0) ? question : undefined

export const postTitle = (post: Partial<PostRecord>) => questionnaireOf(post)?.title ?? post.title

/** The text of a post. Cards may have only its summary, and a post of pictures has neither. */
export const contentOrSummary = (post: Partial<PostRecord>) =>
  (isQuestionnaire(post) && questionnaireOf(post)?.content) || post.content || post.summary || ''

/** What a member can do with a record: like or collect a post, follow a topic, be a member of a forum. */
export const marks = ['support', 'collect', 'follow', 'member'] as const
/** `top`: pinned, for everybody. */
export type Mark = (typeof marks)[number] | 'top'
type Marked = Partial<Record<`is_${Mark}`, Flag | boolean> & Record<`${Mark}_count`, Numeric>>

export const isMarked = (record: Marked, mark: Mark) => Boolean(Number(record[`is_${mark}`]))

/** Sets a mark or takes it back, and counts it; a record that says so already stays as it is. */
export function setMark(record: Marked, mark: Mark, on: boolean) {
  if (isMarked(record, mark) === on) return
  record[`is_${mark}`] = on ? 1 : 0
  record[`${mark}_count`] = addToCount(record[`${mark}_count`], on ? 1 : -1)
}

type EventTimes = Pick<EventSummary, 'enroll_start_time' | 'enroll_end_time' | 'start_time' | 'end_time'>

/** Where an event stands; missing times are passed over. */
export function activeStatus(event: EventTimes, now = siteNow()) {
  const enrollEnd = parseTime(event.enroll_end_time)
  if (now < parseTime(event.enroll_start_time)) return 'unEnrollStart'
  if (now <= enrollEnd) return 'enrollStart'
  if (now < parseTime(event.start_time)) return now > enrollEnd ? 'enrollEnd' : 'unStart'
  return now < parseTime(event.end_time) ? 'start' : 'end'
}

/** Whether somebody has, or had, a membership. Not every site numbers them. */
export const isMembership = ({ id, expire_time }: Membership = {}) => Boolean(id || Number(expire_time))
/** Whether a membership holds now; some hold for good. `store.userInfo.member_info` is the member's own. */
export const isRunning = (membership: Membership = {}, now = siteNow()) => {
  const { finite, expire_time } = membership
  return isMembership(membership) && (!Number(finite ?? 0) || now < Number(expire_time) * 1000)
}

/** How long a member may not write in a forum, as in "12小时". Some sites send the unit in words. */
export const muteLength = ({ num, time_type }: Record<'num' | 'time_type', Numeric>) =>
  num + (Number.isNaN(Number(time_type ?? 0)) ? `${time_type}` : isOn(time_type) ? '小时' : '天')

/** Whether goods are sold out. A stock that isn't told may be any. */
export const isSoldOut = (stock?: Numeric) => stock !== undefined && Number(stock) === 0

/** The name of a file with its suffix, "a.pdf", also where the two come apart. */
export function attachmentName({ name, fileName = '', fileFormat = '' }: Omit<Attachment, 'id'>) {
  const given = name || fileName
  return given.toLowerCase().endsWith(fileFormat.toLowerCase()) ? given : given + fileFormat
}

/** Each answer has a forum's logo in a field of its own. */
export const forumLogo = (forum: Partial<ForumRecord>) =>
  forum.logo_src_pc_130 || forum.logo || forum.logo_src_pc_98 || forum.logo_src || ''

/** A topic without a picture has the site's own. */
export const topicPicture = ({ image }: Partial<TopicRecord>) =>
  image || '/public/frontend/forum/topic.min.png'

/** Width divided by height; nothing for a picture that the site hasn't measured. */
export function ratioOf({ width, height }: Pick<Picture, 'width' | 'height'>): number | undefined {
  const ratio = Number(width) / Number(height)
  return ratio > 0 && ratio < Infinity ? ratio : undefined
}
