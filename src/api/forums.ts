import { change, edit, get, list, type Nothing, once, order, post, type Rows, send, withId } from './call'
import type { FeedLook, ForumRecord, Named, Numeric, PostRecord, UserSummary } from './records'
import { brings, either, type Flag, type Id, isOn } from './reply'

export interface ForumNotice {
  /** The post that it belongs to. */
  id: Id
  title?: string
  content?: string
}
/** A tab of the forum's home. */
export interface ForumTab extends FeedLook {
  /** The class of its posts, or 0. */
  id: Id
  name: string
  /** "all", "hot" or, for a class, empty. */
  type?: string
}
export interface ForumIndex {
  forum: ForumRecord
  /** Pinned at the top of the forum's list. */
  detail_top?: PostRecord | PostRecord[]
  notice?: ForumNotice[]
  thread?: ForumTab[]
}
/** A forum in the directory. */
export interface ListedForum extends ForumRecord {
  /** In classes: the member has joined. */
  is_follow?: Flag
  is_hot?: Flag
  pc_logo_src?: string
  /** Forums that belong to it. */
  child_list_three?: ListedForum[]
}
export interface ForumSection {
  name?: string
  child_list?: ListedForum[]
}
export interface ForumClass extends Named {
  /** Takes posts without a name; some classes leave it out. */
  is_anonymous?: Flag
  /** Only the first class has it. 0: what the forum allows holds for posts without a class, too. */
  is_anonymous_choose?: Flag
}
/** `audit` 0: joining has to be applied for. */
export interface JoinAnswer {
  info?: string
  audit?: Flag
  audit_message?: string
  is_support_image?: Flag | boolean
}
/** What founders say of a circle. */
export interface CircleFields {
  name: string
  /** Its slogan. */
  title: string
  /** Its class. */
  pid: Id
  summary: string
  logo: string
  background: string
  /** The rules. */
  content: string
  /** 0 free to join, 1 newcomers are reviewed, 2 by invitation. */
  property: Numeric
}
/** A forum that a member has made, or asks to make. */
export interface CircleRecord extends Partial<CircleFields> {
  id: Id
  name: string
  follow_count?: Numeric
  /** 1 approved, 2 in review, 3 refused. */
  status?: Numeric
  /** 1 member, 2 has asked to become one. */
  is_member?: Numeric
  logo_src_pc_35?: string
  logo_src_pc_46?: string
  logo_src_pc_68?: string
  logo_src_pc_98?: string
}
export const forumIndex = post<{ fid: Id }, ForumIndex>('/vyapi/com/forumIndex', {
  // Without a forum there is none, whatever else the answer says.
  yes: brings('forum'),
  complete: (index, { fid }) => ({ ...index, forum: withId(index.forum, { id: fid }) }),
})
/** `is_official`: 1 the site's own, 2 those that members have made. */
export const forumListOne = get<{ is_official: Numeric }, { list: ForumSection[] }>(
  '/vyapi/com/forumListOne',
  { yes: 'ok', empty: { list: [] } },
)
/** `forum_type`: "official" or "user". */
export const allForumListPc = get<
  Rows & { forum_type?: string; search_forum?: string },
  { list: ForumRecord[]; count: Numeric }
>('/vyapi/com/allForumListPc', { empty: { list: [], count: 0 }, always: { pid: 0, type: 'join' } })
/** Classes of forums. */
export const subareaForumPc = get<{ open: Flag; is_official: Numeric }, Named[]>(
  '/vyapi/com/subareaForumPc',
  list,
)
/** Joins, or leaves a forum that the member has joined. */
export const addToForum = change<{ id: Id }, JoinAnswer>('/vyapi/com/addToForum')
/** `image`: a JSON list of paths. */
export const applyJoinForum = send<{ fid: Id; reason: string; image: string }, { info?: string }>(
  '/vyapi/com/applyJoinForum',
)
/** Forums to publish in, with their classes in the next call. */
export const forumSend = get<Nothing, { list: ForumSection[] }>('/vyapi/com/forumSend', {
  empty: { list: [] },
})
export const forumSendClass = post<{ forum_id: Id }, { list: ForumClass[] }>('/vyapi/com/forumSendClass', {
  empty: { list: [] },
})
/** Forums that a post may be moved to. */
export const getTransferFid = post<{ tid: Id }, { list: ForumSection[] }>('/vyapi/com/getTransferFid', {
  empty: { list: [] },
})
export const transferForum = send<{ id: Id; tid: Id; class_id: Id }>('/vyapi/com/transferForum')
/** Circles that the member manages or has asked for. */
export const myCircles = get<{ page?: number }, CircleRecord[]>('/vyapi/com/myCircles', list)
export const getCircleById = get<{ id: Id }, CircleRecord>('/vyapi/com/getCircleById', { complete: withId })
export const createUpdateCircle = send<CircleFields>('/vyapi/com/createUpdateCircle', {
  csrf: true,
  yes: 'code',
})
/** Changes a circle. */
export const createUpdateCircleTwo = edit<CircleFields & { id: Id }>('/vyapi/com/createUpdateCircle', {
  csrf: true,
  yes: 'code',
})
export const abandonCircle = send<{ id: Id }>('/vyapi/com/abandonCircle', { yes: 'code' })
/** What an invitation link leads to; `code` 400 when nobody can use it any more. */
export const checkInviteUrl = get<{ code: string }, { fid: Id; audit?: Flag }>('/vyapi/com/check_invite_url')
/** Joins, or asks to. */
export const activeInviteCode = send<{ code: string }, { fid?: Id }>('/vyapi/com/activeInviteCode', {
  method: 'GET',
  yes: said => either(said) || said.data === '您已经是圈子成员',
})
export const setInvite = change<{ invite_id: Id; status: Flag }>('/vyapi/com/setInvite', { method: 'GET' })
/** What the member is in a forum. */
export type ForumRanks = Partial<
  Record<'forum_admin' | 'forum_super_admin' | 'is_admin' | 'channel_admin', Flag>
>
/** Whether somebody looks after the forum. Administrators of channels have no further rights over posts. */
export const administers = ({ forum_admin, forum_super_admin, is_admin }: ForumRanks) =>
  [forum_admin, forum_super_admin, is_admin].some(isOn)
export const isForumAdmin = post<{ fid: Id }, ForumRanks>('/vyapi/com/isForumAdmin', { yes: 'ok', empty: {} })
/** A member in charge of a forum. */
export interface ForumLeader extends UserSummary {
  grade?: UserSummary['grade'] & { grade?: Numeric }
  user?: { rztx?: string }
}
export const forumAdminList = post<{ fid: Id }, { adminOne?: ForumLeader[]; adminTwo?: ForumLeader[] }>(
  '/vyapi/com/forumAdminList',
  { empty: {} },
)
/** Points of one kind that an administrator may still give in a forum. */
export interface ScoreQuota {
  flag: string
  name: string
  have_num?: Numeric
}
/** `id`: the forum's. */
export const getUserHaveScore = post<{ id: Id }, ScoreQuota[]>('/vyapi/com/get_user_have_score', list)
/** Mutes a member in a forum; reason 0 is one of the administrator's own. */
export const prohibit = once<{
  fid: Id
  uid: Id
  prohibit_time: Id
  prohibit_reason: Id
  other_reason?: string
}>('vyapi/com/prohibit', { yes: 'ok' })
export const ucardForumList = post<{ page?: number }, { list: CircleRecord[] }>('/vyapi/ucard/forumList', {
  empty: { list: [] },
  always: { uid: 0 },
})
/** What somebody pays for a paid forum, or has paid. */
export interface ForumPayStatus {
  /** Has paid. */
  is_user?: Flag | boolean
  /** May join without paying. */
  is_no_pay?: Flag | boolean
  /** 1 subscription, 2 bought for good. */
  pay_forum_type: Numeric
  /** 3 points, 2 tokens, else money. */
  pay_forum_price_type?: Numeric
  /** "永久有效", or two dates with "至" between them. */
  period_of_validity?: string
  /** Members can join now. */
  pay_forum_join_time?: Flag | boolean
  pay_forum_join_time_begin?: string
  pay_forum_join_time_end?: string
  price?: Numeric
  /** Set when the price is in points. */
  integral_name?: string
  /** In tokens. */
  price_ios?: Numeric
}
/** Refused for free forums. */
export const isNoForumUser = post<{ fid: Id }, ForumPayStatus>('/vyapi/forumshop/is_no_forum_user')
export const forumConfirmOrder = get<
  { fid: Id },
  { order_key: string; pay_type?: { flag?: { flag?: string } } }
>('/vyapi/forumshop/forum_confirm_order')
/** `midkey`: the confirmed order's key, enciphered; `system`: "ios" or "android". */
export const forumCreateOrder = order<{ midkey: string; fid: Id; system: string }, { order_id: Id }>(
  '/vyapi/forumshop/forum_create_order',
)
