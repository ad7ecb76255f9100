import { type Limits, list, type Nothing, post, send, withId } from './call'
import type { Byline } from './nameless'
import type { ForumRecord, Named, Numeric, PostRecord, UserSummary } from './records'
import type { Flag, Id } from './reply'

/** What every editor sends. Lists are ids joined with commas. */
export interface PublishFields {
  /** The post that is edited. */
  id?: Id
  fid?: Id
  class_id?: Id
  type: Numeric
  is_weibo?: Flag
  uid?: Id
  title?: string
  content: string
  image?: string
  /** The phone's platform. */
  from?: string
  cover?: string
  video_id?: Id
  video_cover?: string
  video_url?: string
  audio_id?: Id
  audio_url?: string
  audio_time?: Numeric
  /** Topic. */
  oid?: Id
  topic?: string
  product_id?: Id
  column_id?: Id
  /** 0 publishes, 1 saves a draft, "2" publishes a draft. */
  draft?: Numeric
  draft_id?: Id
  is_at?: Flag
  at_user?: string
  at_department?: string
  is_attention_at?: Flag
  at_attention_user?: string
  send_message?: Flag
  send_user?: string
  send_department?: string
  is_see?: Flag
  see_user?: string
  see_department?: string
  /** 0 everybody, 1 followers, 2 only the author, 3 the forum's members. */
  look_jurisdiction?: Numeric
  is_nameless: Byline
  /** 0: closed. */
  is_close_comment?: Flag
  is_support_reply_nameless?: Flag
}
export interface ThreadFields extends PublishFields {
  /** 1: asks for a review by hand after a refusal. */
  artificial?: Flag
  video_time?: Numeric
  file_data?: string
  is_anonymity?: Byline
  content_pay?: Flag | boolean
  content_rate?: Numeric
  file_pay?: Flag | boolean
  picture_pay?: Flag | boolean
  pay_type?: Numeric
  pay_amount?: Numeric
  reward_open?: Flag
  cover_mode?: string
  statement?: Numeric
  statement_content?: string
}
export const publishDefaults = {
  image: '',
  from: '',
  id: 0,
  product_id: 0,
  video_id: '',
  video_cover: '',
  video_url: '',
  audio_id: '',
  audio_url: '',
  oid: '0',
  column_id: 0,
  cover: '',
  is_attention_at: 0,
  at_attention_user: '',
} as const
/** Publishes or changes a post, or saves a draft; `info` tells what has become of it. */
export const sendThread = send<ThreadFields, { info?: string }>('/vyapi/com/sendThread', {
  csrf: true,
  defaults: publishDefaults,
})
/** The forums and topics that the AI may suggest for a new post. */
export const getAiRecommend = post<Nothing, { forum: Named[]; topic: Named[] }>('/vyapi/com/getAiRecommend', {
  empty: { forum: [], topic: [] },
})
export type DraftKind = 'post' | 'weibo' | 'video' | 'question' | 'answer'
export const userDraftDetail = post<{ id: Id; type: DraftKind }, PostRecord>('vyapi/com/user_draft_detail', {
  complete: withId,
})
export const userDraftDel = send<{ id: Id; type: DraftKind }>('vyapi/com/user_draft_del')
export interface DraftRecord {
  id: Id
  title?: string
  summary?: string
  type: Numeric
  image?: string
  video_cover?: string
  create_time: string
  /** "pc": can only be edited there. */
  from?: string
}
export const getDraftList = post<Limits & { type: DraftKind }, DraftRecord[]>('vyapi/user/getDraftList', {
  ...list,
  defaults: { limit: 10 },
})
interface DraftPreview {
  title?: string
  time: string
  content?: string
  user?: UserSummary
  forum?: Pick<ForumRecord, 'name' | 'logo'>
}
export const threadInfoDraft = post<{ thread_id: Id }, DraftPreview>('vyapi/com/threadInfoDraft')
