import { get, type Limits, list, type Nothing, post, type Rows, send, withId } from './call'
import type { CommentRecord, ForumRecord, Numeric, PostRecord, TopicRecord, UserSummary } from './records'
import type { Flag, Id } from './reply'
import { removeRequestCache, storageCache } from './storageCache'

// Forums

export interface ForumNotice {
  /** The post that it belongs to. */
  id: Id
  title: string
  content: string
}

/** A tab of the forum's home. */
export interface ForumTab {
  /** The class of its posts, or 0. */
  id: Id
  name: string
  /** "all", "hot" or, for a class, empty. */
  type: string
  /** 2: pictures in two columns. */
  information_flow_show?: Numeric
  /** 2: videos open in the immersive viewer. */
  video_show_pattern?: Numeric
  /** 1: covers of videos move, on Wi-Fi. */
  video_animated_cover?: Numeric
  immersion_show_time?: Numeric
}

export interface ForumIndex {
  forum: ForumRecord
  /** Pinned at the top of the forum's list. */
  detail_top?: PostRecord | PostRecord[] | ''
  notice?: ForumNotice[]
  thread?: ForumTab[]
  essence?: PostRecord[]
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

export interface ForumClass {
  id: Id
  name: string
  /** Takes posts without a name; some classes leave it out. */
  is_anonymous?: Flag
  /** On the first class alone. 0: what the forum allows holds for posts without a class, too. */
  is_anonymous_choose?: Flag
}

/** `audit` 0: joining has to be applied for. */
export interface JoinAnswer {
  info?: string
  audit?: Flag
  audit_message?: string
  is_support_image?: Flag | boolean
}

/** A forum that a member has made, or asks to make. */
export interface CircleRecord {
  follow_count?: Numeric
  id: Id
  name: string
  /** Its slogan. */
  title?: string
  /** Its class. */
  pid?: Id
  summary?: string
  logo?: string
  background?: string
  /** The rules. */
  content?: string
  /** 0 free to join, 1 newcomers are reviewed, 2 by invitation. */
  property?: Numeric
  /** 1 approved, 2 in review, 3 refused. */
  status?: Numeric
  /** 1 member, 2 has asked to become one. */
  is_member?: Numeric
  logo_src_pc_46?: string
  logo_src_pc_68?: string
  logo_src_pc_98?: string
}

interface CircleFields {
  name: string
  title: string
  pid: Id
  summary: string
  logo: string
  background: string
  content: string
  property: Numeric
}

export const forumIndex = post<{ fid: Id }, ForumIndex>('/vyapi/com/forumIndex', {
  complete: (index, { fid }) => ({ ...index, forum: index.forum && withId(index.forum, { id: fid }) }),
  cache: ({ fid }) => ({ cacheTime: 3600, uni: fid }),
})
/** `is_official`: 1 the site's own, 2 those that members have made. */
export const forumListOne = get<{ is_official: Numeric }, { list: ForumSection[] }>(
  '/vyapi/com/forumListOne',
  {
    empty: { list: [] },
  },
)
/** `forum_type`: "official" or "user". */
export const allForumListPc = get<
  Rows & { forum_type?: string; search_forum?: string },
  { list: ForumRecord[]; count: number }
>('/vyapi/com/allForumListPc', { always: { pid: 0, type: 'join' } })
/** Classes of forums. */
export const subareaForumPc = get<{ open: Flag; is_official: Numeric }, PlaceName[]>(
  '/vyapi/com/subareaForumPc',
  { empty: [] },
)
/** Joins, or leaves a forum that the member has joined. */
export const addToForum = send<{ id: Id }, JoinAnswer>('/vyapi/com/addToForum', {
  yes: 'not-error',
  drops: ({ id }) => removeRequestCache('/vyapi/com/forumIndex', id),
})
/** `image`: a JSON list of paths. */
export const applyJoinForum = send<{ fid: Id; reason: string; image: string }, { info?: string }>(
  '/vyapi/com/applyJoinForum',
)

/** Forums to publish in, with their classes in the next call. */
export const forumSend = get<Nothing, { list: ForumSection[] }>('/vyapi/com/forumSend', {
  empty: { list: [] },
})
export const forumSendTwo = post<Nothing, { list: ForumSection[] }>('/vyapi/com/forumSend', {
  empty: { list: [] },
})
export const forumSendClass = post<{ forum_id: Id }, { list: ForumClass[] }>('/vyapi/com/forumSendClass', {
  yes: 'not-error',
  empty: { list: [] },
})
/** Forums that a post may be moved to. */
export const getTransferFid = post<{ tid: Id }, { list: ForumSection[] }>('/vyapi/com/getTransferFid', {
  empty: { list: [] },
})
export const transferForum = send<{ id: Id; tid: Id; class_id: Id }>('/vyapi/com/transferForum', {
  yes: 'not-error',
})

/** Those that the member manages or has asked for. */
export const myCircles = get<{ page?: number }, CircleRecord[]>('/vyapi/com/myCircles', { empty: [] })
export const getCircleById = get<{ id: Id }, CircleRecord>('/vyapi/com/getCircleById', { complete: withId })
export const createUpdateCircle = send<CircleFields>('/vyapi/com/createUpdateCircle', { yes: 'code' })
export const createUpdateCircleTwo = send<CircleFields & { id: Id }>('/vyapi/com/createUpdateCircle', {
  yes: 'code',
})
export const abandonCircle = send<{ id: Id }>('/vyapi/com/abandonCircle', { yes: 'code' })
/** `uid`: one id, or several joined with commas. */
/** What an invitation link leads to; `code` 400 when nobody can use it any more. */
export const checkInviteUrl = get<{ code: string }, { fid: Id; audit?: Flag }>(
  '/vyapi/com/check_invite_url',
  { yes: 'not-error' },
)
/** Joins, or asks to. */
export const activeInviteCode = send<{ code: string }, { fid?: Id }>('/vyapi/com/activeInviteCode', {
  method: 'GET',
  yes: 'not-error',
})
export const setInvite = send<{ invite_id: Id; status: Flag }>('/vyapi/com/setInvite', { method: 'GET' })

/** What the member is in a forum. */
export type ForumRanks = Partial<
  Record<'forum_admin' | 'forum_super_admin' | 'is_admin' | 'channel_admin', Flag>
>
export const isForumAdmin = post<{ fid: Id }, ForumRanks>('/vyapi/com/isForumAdmin')
/** A member in charge of a forum. */
export interface ForumLeader extends UserSummary {
  grade?: UserSummary['grade'] & { grade?: Numeric }
  user?: { rztx?: string }
}
export const forumAdminList = post<{ fid: Id }, { adminOne?: ForumLeader[]; adminTwo?: ForumLeader[] }>(
  '/vyapi/com/forumAdminList',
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
export const prohibit = send<{
  fid: Id
  uid: Id
  prohibit_time: Id
  prohibit_reason: Id
  other_reason?: string
}>('vyapi/com/prohibit')

// Posts

export interface PostList {
  list: PostRecord[]
  count: number
  has_more?: Flag
}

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
  audio_time?: number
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
  is_nameless?: Flag
  /** 0: closed. */
  is_close_comment?: Flag
  is_support_reply_nameless?: Flag
}

export interface ThreadFields extends PublishFields {
  /** 1: asks for a review by hand after a refusal. */
  artificial?: Flag
  video_time?: Numeric
  file_data?: string
  is_anonymity?: Flag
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

/** Publishes, changes or keeps a post; `info` tells what has become of it. */
export const sendThread = send<ThreadFields, { info?: string }>('/vyapi/com/sendThread', {
  yes: 'not-error',
  defaults: publishDefaults,
})

export const forumPostList = post<Rows & { fid: Id; type: string; tid: Id; order?: string }, PostList>(
  '/vyapi/com/forumPostList',
  { yes: 'not-error' },
)
/** `need` "get_essence": a forum's best posts. */
export const threadList = post<Rows & { fid: Id; need: string }, { list?: PostRecord[] }>(
  '/vyapi/com/threadList',
)
/** `exist_new_thread`: with posts that the member hasn't seen. */
export type FollowedUser = UserSummary & { exist_new_thread?: Flag }
export interface HomeForum extends ForumRecord {
  exist_new_thread?: Flag
  /** Joining is free for this member. */
  isUser?: Flag
}
interface IndexThread {
  follow: { user: { user?: FollowedUser[]; post?: PostRecord[] } }
  forum: {
    forum: {
      forum_follow?: { list?: HomeForum[] }
      forum_list?: HomeForum[]
      thread_list?: PostRecord[]
    }
  }
}
/** Members and forums that somebody may like to follow. */
export const recommendedFollows = post<
  Rows,
  { user: { user?: UserSummary[]; forum?: (ForumRecord & { thread_count?: Numeric; is_follow?: Flag })[] } }
>('/vyapi/com/indexThread', { yes: 'not-error', always: { type: 'follow', row: 10, recommend: 'all' } })
/** What the home tab shows of the members that somebody follows, or of the joined forums. */
export const indexThread = <Type extends keyof IndexThread>(type: Type, page: number) =>
  post<object, IndexThread[Type]>('/vyapi/com/indexThread', { yes: 'not-error' })({ type, page, row: 10 })
export const getIndexTop = get<Nothing, { index_top?: PostRecord[] }>('/vyapi/com/getIndexTop', {
  yes: 'not-error',
})
/** Without a record the post no longer exists. */
export const threadInfo = post<{ thread_id: Id }, PostRecord>('/vyapi/com/threadInfo', {
  complete: (post, { thread_id }) => withId(post, { id: thread_id }),
})
interface DraftPreview {
  title: string
  time: string
  content: string
  user: UserSummary
  forum?: Pick<ForumRecord, 'name' | 'logo'>
}
export const threadInfoDraft = post<{ thread_id: Id }, DraftPreview>('vyapi/com/threadInfoDraft')
export const addViewOne = send<{ id: Id }>('/vyapi/com/add_view_one')
/** Pictures for a poster. */
export interface ShareContent {
  /** Behind the head. */
  share_background?: string
  background?: string
  /** Code of the mini program. */
  sum_code?: string
  logo?: string
  name?: string
}
export const getShareContent = post<{ id: Id; type: 'thread' | 'forum' }, ShareContent>(
  '/vyapi/com/getShareContent',
)
export const getThreadDownloadUrl = (id: Id, thread_id: Id) =>
  get<object, { download: string }>('/vyapi/com/getThreadDownloadUrl')({ id, thread_id })

export type DraftKind = 'post' | 'weibo' | 'video' | 'question' | 'answer'
export const userDraftDetail = post<{ id: Id; type: DraftKind }, PostRecord>('vyapi/com/user_draft_detail', {
  yes: 'not-error',
  complete: withId,
})
export const userDraftDel = send<{ id: Id; type: DraftKind }, string>('vyapi/com/user_draft_del', {
  yes: 'not-error',
})

/** Pins, marks, lights up or rewards a post. */
export const management = send<{
  type: 'index_top' | 'top' | 'detail_top' | 'essence' | 'light' | 'reward'
  is_on: Flag
  id: Id
  /** Days, or with `custom` a date and time. */
  end_time?: Numeric
  custom?: Flag
  /** JSON text of [{flag, num}]. */
  reward?: string
  reward_explain?: string
}>('/vyapi/com/management', {
  yes: 'either',
  defaults: { end_time: '' },
  drops: () => storageCache.removeAllListCache(),
})
export const setPersonalTop = send<{ tid: Id; top: Flag }>('/vyapi/com/setPersonalTop', { yes: 'code' })
export const commentSectionOpenClose = send<{
  tid: Id
  field: 'is_close_comment' | 'is_support_reply_nameless'
  value: '0' | '1'
}>('/vyapi/com/commentSectionOpenClose')
/** For a post that is paid for. */
export const createPayOrder = post<{ tid: Id }, { order_id: Id }>('vyapi/com/createPayOrder', {
  yes: 'not-error',
})
export const delReasonType = get<Nothing, { id: Id; name: string }[]>('/vyapi/com/del_reason_type', {
  empty: [],
})
export const deleteCom = send<{ id: Id; del_type?: string; delete_type?: Id; delete_reason?: string }>(
  '/vyapi/com/deleteCom',
  { yes: 'not-error' },
)

// Comments

export interface CommentList {
  /** May be missing where nobody has said anything. */
  list?: CommentRecord[]
  totalCount: number
  /** Only with questions, like the switches below. */
  authorAnswerCount?: number
  show_identification?: Flag
  show_can_not_look_tip?: Flag
  show_look_more?: Flag
  show_look_tip?: Flag
  show_author_list?: Flag
}

interface CommentFields {
  thread_id: Id
  content: string
  /** 0 for a comment on the post itself. */
  to_reply_id?: Id
  to_reply_uid?: Id
  /** The floor reply that is answered. */
  to_reply_second_id?: Id
  image?: string
  is_nameless?: Flag
}

/** `type`: 1 newest, 2 hot, 3 oldest; `lord` 1: only the author's. */
export const threadReply = post<Rows & { tid: Id; type?: Numeric; lord?: Flag }, CommentList>(
  '/vyapi/com/threadReply',
  { yes: 'not-error' },
)
export const threadReplyByPost = post<{ post_id: Id }, { list?: CommentRecord[] }>(
  '/vyapi/com/threadReplyByPost',
  { yes: 'code' },
)
/** The replies under one comment; `count` of the reply tells how many there are. */
export const postReply = post<Rows & { reply_id: Id; sort?: Numeric }, CommentRecord[]>(
  '/vyapi/com/postReply',
  { empty: [] },
)
export const postAdd = send<
  CommentFields & { artificial?: Flag; is_at?: Flag; at_user?: string; at_department?: string }
>('/vyapi/com/postAdd', { yes: 'not-error' })
/** Pins a comment, or takes the pin away. */
export const topPost = send<{ id: Id }>('vyapi/com/top_post')
export const deleteComPost = send<{ id: Id; del_type?: string }>('/vyapi/com/deleteComPost', {
  yes: ({ msg }) => msg === '删除成功',
})

// Topics, reports and the rest

export const topicDetail = post<{ id: Id }, TopicRecord>('/vyapi/com/topic_detail', { complete: withId })
export const topicList = post<Rows & { class_id: Id }, TopicRecord[]>('/vyapi/com/topic_list', { empty: [] })
export const topicClassList = get<Nothing, PlaceName[]>('/vyapi/com/topic_class_list', { empty: [] })
/** `type`: "hot" or "new". Each post comes in a list of its own. */
export const topicWeiboList = post<Rows & { id: Id; type: string }, [PostRecord][]>(
  '/vyapi/com/topic_weibo_list',
  { empty: [] },
)
export interface TopicClass {
  name: string
  topic?: TopicRecord[]
}
export const hotTopicList = post<Nothing, TopicRecord[]>('/vyapi/com/hot_topic_list', { empty: [] })
/** Topics to write about. */
export const sendTopic = get<Nothing, TopicClass[]>('/vyapi/com/sendTopic', { empty: [] })
interface PlaceName {
  id: Id
  name: string
}
/** What the AI may suggest to who writes a post. */
export const getAiRecommend = post<Nothing, { forum: PlaceName[]; topic: PlaceName[] }>(
  '/vyapi/com/getAiRecommend',
  { empty: { forum: [], topic: [] } },
)

interface ReportFields {
  to_uid: Id
  /** The post or comment. */
  content: Id
  /** 0: one of the member's own. */
  reason: Id
  other_reason?: string
}
export interface ReportReason {
  id: Id
  name: string
}
export const getReportReason = get<Nothing, { data: ReportReason[] }>('/vyapi/com/getReportReason', {
  empty: { data: [] },
})
export const reportForum = send<ReportFields>('/vyapi/com/reportForum')
export const reportComment = send<ReportFields>('/vyapi/com/reportComment')

export interface Department {
  id: Id
  name: string
}
/** What lies in a department; 0 is the top. A refusal tells its reason in `msg`. */
export const getUserDepartment = post<
  Rows & { id: Id; keyword?: string },
  { department?: Department[]; user?: UserSummary[] }
>('vyapi/com/get_user_department')
/** Redeems a card's code. */
export const conversionSecretKey = send<{ secret_key_num: string }>('vyapi/com/conversion_secret_key', {
  method: 'GET',
})
export interface RedeemedCard {
  conversion_goods_name: string
  secret_key_name: string
  secret_key_number: string
  conversion_time: string
}
export const conversionSecretKeyRecord = get<Limits, RedeemedCard[]>(
  'vyapi/com/conversion_secret_key_record',
  { empty: [] },
)
