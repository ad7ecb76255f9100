import { get, list, type Nothing, post, type Rows, send } from './call'
import type { Mention, Numeric, PostRecord, UserSummary } from './records'
import type { Flag, Id } from './reply'
import { dropCommonConfig } from './site'

/**
 * The kinds of notice, by the field that counts the unread ones, each with the field that tells what came last. Some
 * tell both in one. A new kind is a new line: the compiler asks for the rest.
 */
export const noticeKinds = {
  at_message: 'at_message',
  reply_count: 'reply',
  support_count: 'support',
  follow_count: 'follow',
  im_count: 'im_message',
  message_new: 'message_new',
  message: 'message',
  notice: 'notice',
  message_new_send: 'message_new_send',
} as const
export type NoticeKind = keyof typeof noticeKinds
type LatestField = (typeof noticeKinds)[NoticeKind]

interface Notice {
  title?: string
  content?: string
  send_time?: string
  create_time?: string
}
/** What is new for a member. */
export type MessageIndexRecord = Partial<
  Record<Exclude<NoticeKind, LatestField>, Numeric> &
    Record<Exclude<LatestField, NoticeKind>, Notice | string> &
    /** `is_read` counts the unread ones, whatever its name says. */
    Record<NoticeKind & LatestField, Notice & { is_read?: Numeric }>
> & {
  /** Welcome message; an empty list when there is none. */
  message_register?: (Notice & { user?: UserSummary }) | []
}
export const messageIndex = get<Nothing, MessageIndexRecord>('/vyapi/Commessage/message_index', {
  yes: 'ok',
  empty: {},
})

export function unreadOf(told: MessageIndexRecord, kind: NoticeKind) {
  const count = told[kind]
  return parseInt(String(typeof count === 'object' && 'is_read' in count ? count.is_read : count)) || 0
}

/** The text and time of the notice of this kind that came last. */
export function latestOf(told: MessageIndexRecord, kind: NoticeKind) {
  const latest = told[noticeKinds[kind]]
  if (typeof latest !== 'object') return { text: latest }
  return { text: latest.content || latest.title, time: latest.send_time || latest.create_time }
}

export const readAllMessage = send('/vyapi/commessage/readAllMessage')
/** A comment that the member has received or written. */
export interface CommentNotice {
  user?: UserSummary
  create_time: string
  /** The comment itself. */
  own_post_id?: Id
  own_post_content?: { content?: string; image?: string[]; author_uid: Id }
  /** The comment on whose floor it stands, if it answers one. */
  post_id?: Id
  post_content?: string
  /** "reply_event": below an activity. */
  route?: string
  /** What was commented on. */
  post?: {
    tid: Id
    event_id?: Id
    title?: string
    content?: string
    image?: string[]
    detail_thread?: { user?: Pick<UserSummary, 'nickname'> }
  }
}
/** `type`: 1 received, 2 written. */
export const messageComment = post<Rows & { type: 1 | 2 }, CommentNotice[]>(
  '/vyapi/Commessage/messageComment',
  list,
)
/** Somebody has named the member: in a comment, which is `post`, or in the post itself. */
export interface MentionNotice extends Pick<CommentNotice, 'own_post_id' | 'post_id' | 'post_content'> {
  id: Id
  tid: Id
  author_uid: Id
  post?: {
    user?: UserSummary
    create_time?: string
    title?: string
    content?: string
    summary?: string
    cover?: string
    image?: string[]
    type_name?: { type?: string }
    type?: Numeric
    video_id?: Id
    video_cover?: string
    at_user?: Mention[]
  }
  thread?: PostRecord
}
export const atMeList = post<Rows, { notice: MentionNotice[] }>('/vyapi/Commessage/atMeList', {
  empty: { notice: [] },
})
/** Somebody likes a post or comment of the member's. */
export interface LikeNotice {
  user?: UserSummary
  create_time: string
  route?: string
  post?: {
    tid: Id
    type_name?: { name: string }
    image?: string[]
    user?: { nickname?: string }
    title?: string
    content?: string
  }
}
export const messageSupport = post<Rows, LikeNotice[]>('/vyapi/Commessage/messageSupport', list)
/** Called when the page of interactions opens; the answer tells nothing. */
export const interactionInit = send('/vyapi/Commessage/interactionInit')
export interface Follower {
  id: Id
  user?: UserSummary
  create_time: string
}
export const messageInteraction = post<Rows, Follower[]>('/vyapi/Commessage/messageInteraction', list)
/** Posts that the site recommends. */
export const messageNew = post<
  Rows,
  { create_time: string; tid: Id; logo?: string; title: string; summary?: string }[]
>('/vyapi/Commessage/messageNew', list)
/** Posts of those whom the member follows. */
export const messageNewSend = post<Rows, { post?: PostRecord; send_time: string }[]>(
  '/vyapi/Commessage/messageNewSend',
  list,
)
/** What the site's operator writes to everybody. */
export const messageNotice = post<
  Rows,
  { title: string; create_time: string; content?: string; url?: string }[]
>('/vyapi/Commessage/messageNotice', list)
export interface SystemNotice {
  title: string
  create_time: string
  content?: string
  /** Where it leads, with the id of what it is about. */
  route?: string
  link_id?: Id
  /** Of an invitation: 0 refused, 1 accepted, 2 open. */
  invite_status?: Numeric
}
export const messageUserNotice = post<Rows, SystemNotice[]>('/vyapi/Commessage/messageUserNotice', list)
export const userSetPopup = send<{ status: Flag }>('/vyapi/Commessage/user_set_popup', {
  drops: dropCommonConfig,
})
