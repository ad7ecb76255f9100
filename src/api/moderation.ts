import { edit, get, type Limits, list, type Nothing, post, type Rows, send } from './call'
import type { ForumRecord, Named, Numeric, PostRecord, UserSummary } from './records'
import type { Flag, Id } from './reply'

// What those who look after forums do

/** `fid` 0 with the type "all": all forums that the member administers. */
type Asked = Rows & { fid: Id | ''; type: 'all' | '' }

export interface ManagedForum {
  forum: Pick<ForumRecord, 'id' | 'name' | 'logo_src' | 'member_count' | 'post_count'> & {
    is_official?: Flag
  }
  /** "超级版主", or any other rank. */
  level?: string
}
export const myForumAdmin = post<Nothing, ManagedForum[]>('vyapi/com/myForumAdmin', list)

interface Figures {
  fans: Numeric
  thread: Numeric
  post: Numeric
}
export interface ForumFigures {
  yesterday: Figures
  all: Figures
  /** How much waits for a moderator, by kind. */
  data: Partial<Record<'user' | 'member' | 'thread' | 'post' | 'prohibit', Numeric>>
}
export const forumInfoAdmin = post<{ fid: Id | ''; type: 'all' | '' }, ForumFigures>(
  'vyapi/com/ForumInfoAdmin',
)

/** A membership in a forum, or the wish for one; `id` is the membership's, not the member's. */
export interface MembershipRecord {
  id: Id
  /** Missing in all of these lists once they have left the site. */
  user?: UserSummary
  is_fans?: Flag
  create_time?: string
  reason?: string
  image?: string[]
  forum_name?: Named
}
/** `status`: 1 members, 2 those who ask. */
export const forumMemberList = post<
  Asked & { status: 1 | 2 },
  { list?: MembershipRecord[]; count?: Numeric }
>('vyapi/com/forumMemberList', { empty: {} })
export const searchForumMember = post<{ fid: Id; key: string }, { list?: MembershipRecord[] }>(
  'vyapi/com/searchForumMember',
  { empty: {} },
)
/** `id`: several are joined with commas. `is_move`: takes a member out of the forum. */
export const auditForumMember = send<{ id: string; status: Flag; reason: string; is_move: Flag }>(
  'vyapi/com/auditForumMember',
)

export interface ModeratorApplication {
  id: Id
  userInfo?: UserSummary
  forum_name?: Named
  content?: string
  /** Seconds. */
  create_time?: Numeric
}
export const moderatorApplyList = post<Asked, ModeratorApplication[]>('vyapi/com/moderatorApplyList', list)
/** `status`: 2 yes, 0 no. */
export const auditModeratorApply = send<{ id: string; status: 0 | 2; reason: string }>(
  'vyapi/com/auditModeratorApply',
)

export type PostInReview = PostRecord & { sensitive?: string[] }
export const auditThreadList = post<Asked, PostInReview[]>('vyapi/com/auditThreadList', list)
/** `status`: 1 yes, 0 no, -1 deleted. */
export const auditThread = send<{ id: string; status: 1 | 0 | -1; reason: string }>(
  '/vyapi/com/ForumAdminThreadApply',
  { yes: 'code', csrf: true },
)

export interface CommentInReview {
  post: {
    id: Id
    content?: string
    create_time?: string
    user?: UserSummary
    image?: string[]
    sensitive?: string[]
  }
  thread?: Pick<PostRecord, 'id' | 'title' | 'summary' | 'content' | 'cover' | 'user'>
}
export const auditCommentList = post<Asked, CommentInReview[]>('vyapi/com/auditCommentList', list)
export const auditComment = send<{ ids: string; status: 1 | -1; reason: '' }>('vyapi/com/auditComment', {
  yes: 'ok',
})

export interface MuteRecord {
  id: Id
  userInfo?: UserSummary
  /** 1 hour, another number days; or a unit in words. */
  time: { num: Numeric; time_type: Numeric }
  end_time: string
  forum_name?: Named
}
export const forbiddenList = post<Asked, MuteRecord[]>('vyapi/com/forbiddenList', list)
export const relieveForbidden = send<{ id: Id }>('vyapi/com/relieveForbidden')

export const getInviteUsers = get<Rows & { fid: Id; keyword: string }, UserSummary[]>(
  '/vyapi/com/get_invite_users',
  list,
)
export const inviteCircleMember = send<{ id: Id; uid: string }>('/vyapi/com/inviteCircleMember')

export interface RewardRecord {
  id?: Id
  create_time: string
  admin_name?: string
  do_uid: Id
  do_nickname?: string
  from?: string
  uid: Id
  nickname?: string
  /** 1 post, 2 short post, else a video. */
  type: Numeric
  tid: Id
  thread?: { summary?: string }
  reword?: string
  explain?: string
  forum?: { name: string }
}
export const forumAdminScoreLogList = post<Rows & { fid: Id; type: 'all' | '' }, RewardRecord[]>(
  '/vyapi/com/forum_admin_score_log_list',
  list,
)

// Push targets: robots in the groups of other apps that are told of what is new

export interface PushTarget {
  name: string
  wechat?: string
  wechat_sign?: string
  ding?: string
  ding_sign?: string
  flying_book?: string
  flying_book_sign?: string
  channel_name?: Named[]
  forum_name?: Named[]
}
export const getPushTargets = post<Limits, { data?: Named[]; count?: Numeric }>(
  'vyapi/user_message_manage/getUserMessageManageList',
  { empty: {} },
)
/** -1 deletes it. */
export const setPushTarget = send<{ id: Id; status: -1 }>('vyapi/user_message_manage/setStatus', {
  yes: 'code',
})
export const getPushTarget = post<{ id: Id }, PushTarget>(
  'vyapi/user_message_manage/getUserMessageManageDetail',
)
type PushTargetFields = Record<
  'name' | 'wechat' | 'wechat_sign' | 'ding' | 'ding_sign' | 'fly_book' | 'fly_book_sign' | 'channel' | 'fid',
  string
>
export const editUserMessage = edit<PushTargetFields & { id: Id }>(
  'vyapi/user_message_manage/editUserMessage',
)
/** Makes a new one. */
export const editUserMessageTwo = send<PushTargetFields & { id: '' }>(
  'vyapi/user_message_manage/editUserMessage',
)
