import {
  change,
  get,
  type Limits,
  list,
  type Nothing,
  once,
  order,
  post,
  type Rows,
  send,
  stored,
  withId,
} from './call'
import type { ForumRecord, Named, Numeric, PostRecord, UserSummary } from './records'
import type { Flag, Id } from './reply'
import { forgetLists } from './wipes'

export interface PostList {
  list: PostRecord[]
  count: Numeric
}
export const forumPostList = post<Rows & { fid: Id; type: string; tid: Id; order?: string }, PostList>(
  '/vyapi/com/forumPostList',
  { empty: { list: [], count: 0 } },
)
/** `need` "get_essence": a forum's best posts. */
export const threadList = post<Rows & { fid: Id; need: string }, { list?: PostRecord[] }>(
  '/vyapi/com/threadList',
  { empty: {} },
)
/** `exist_new_thread`: with posts that the member hasn't seen. */
export type FollowedUser = UserSummary & { exist_new_thread?: Flag }
export interface HomeForum extends ForumRecord {
  exist_new_thread?: Flag
  /** Joining is free for this member. */
  isUser?: Flag
}
/** Members and forums that somebody may like to follow. */
export const recommendedFollows = post<
  Rows,
  { user: { user?: UserSummary[]; forum?: (ForumRecord & { thread_count?: Numeric; is_follow?: Flag })[] } }
>('/vyapi/com/indexThread', {
  always: { type: 'follow', row: 10, recommend: 'all' },
  empty: { user: {} },
})
/** What the home tab shows of the members that somebody follows, and of the joined forums. */
export const indexThread = {
  follow: post<{ page: number }, { user: { user?: FollowedUser[]; post?: PostRecord[] } }>(
    '/vyapi/com/indexThread',
    { always: { type: 'follow', row: 10 }, empty: { user: {} } },
  ),
  forum: post<
    { page: number },
    {
      forum: { forum_follow?: { list?: HomeForum[] }; forum_list?: HomeForum[]; thread_list?: PostRecord[] }
    }
  >('/vyapi/com/indexThread', {
    always: { type: 'forum', row: 10 },
    empty: { forum: {} },
  }),
}
export const getIndexTop = get<Nothing, { index_top?: PostRecord[] }>('/vyapi/com/getIndexTop', { empty: {} })
/** When no record comes, the post no longer exists. */
export const threadInfo = post<{ thread_id: Id }, PostRecord>('/vyapi/com/threadInfo', {
  complete: (post, { thread_id }) => withId(post, { id: thread_id }),
})
export const addViewOne = send<{ id: Id }>('/vyapi/com/add_view_one', { yes: 'ok' })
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
  { yes: 'ok', empty: {} },
)
export const getThreadDownloadUrl = get<{ id: Id; thread_id: Id }, { download: string }>(
  '/vyapi/com/getThreadDownloadUrl',
  { yes: 'ok' },
)
interface Management {
  type: 'index_top' | 'top' | 'detail_top' | 'essence' | 'light' | 'reward'
  is_on: Flag
  id: Id
  /** Days, or with `custom` a date and time. */
  end_time?: Numeric
  custom?: Flag
}
const managing = { csrf: true, defaults: { end_time: '' }, drops: forgetLists }
/** Pins, marks or lights up a post. */
export const management = send<Management & { reward?: ''; reward_explain?: '' }>(
  '/vyapi/com/management',
  managing,
)
/** The same, and gives its writer points. `reward`: JSON text of [{flag, num}]. */
export const givePoints = once<Management & { reward: string; reward_explain: string }>(
  '/vyapi/com/management',
  managing,
)
export const setPersonalTop = send<{ tid: Id; top: Flag }>('/vyapi/com/setPersonalTop', { yes: 'code' })
export const commentSectionOpenClose = send<{
  tid: Id
  field: 'is_close_comment' | 'is_support_reply_nameless'
  value: '0' | '1'
}>('/vyapi/com/commentSectionOpenClose', { yes: 'ok' })
/** Makes the order for a post that costs something. */
export const createPayOrder = order<{ tid: Id }, { order_id: Id }>('vyapi/com/createPayOrder')
export const delReasonType = get<Nothing, Named[]>('/vyapi/com/del_reason_type', list)
export const deleteCom = send<{ id: Id; del_type?: string; delete_type?: Id; delete_reason?: string }>(
  '/vyapi/com/deleteCom',
)
export const myPost = post<
  { uid: Id; page?: number; type?: string },
  { list?: PostRecord[]; totalCount?: Numeric }
>('/vyapi/user/myPost', { empty: {} })
export const myCollect = post<Rows & { type: string }, PostRecord[]>('/vyapi/user/myCollect', {
  yes: 'ok',
  empty: [],
  defaults: { row: 10 },
})
/** Amounts that the site suggests. */
export const getRewardPrice = stored<Nothing, { num: Numeric }[]>('/vyapi/user/getRewardPrice', {
  empty: [],
  method: 'GET',
  cache: () => ({ cacheTime: 600 }),
})
/** Orders a tip for a post's author; it still has to be paid. */
export const reward = order<{ amount: Numeric; thread_id: Id }, { order_id: Id }>('/vyapi/user/reward', {
  yes: 'ok',
})
/** Likes, or takes the like back. */
export const doSupport = change<{ model: 'thread' | 'reply' | 'event'; row: Id }>('/vyapi/common/doSupport', {
  drops: ({ model }) => model === 'thread' && forgetLists(),
})
export const collect = change<{ tid: Id }>('/vyapi/common/collect', { drops: forgetLists })
export const delCollect = change<{ tid: Id }>('/vyapi/common/delCollect', { yes: 'ok', drops: forgetLists })
/** Collects an activity, or ends it. */
export const eventCollect = change<{ event_id: Id }>('vyapi/event/collect', { yes: 'ok' })
export interface ReadPost extends PostRecord {
  browsing_id: Id
  /** Seconds. */
  read_time: Numeric
}
/** `type`: as the site's settings call the kind. */
export const getBrowsingList = get<Limits & { type: string; keyword?: string }, ReadPost[]>(
  'vyapi/common/getBrowsingList',
  { ...list, yes: 'code' },
)
export const deleteBrowsing = send<{ id: Id }>('vyapi/common/deleteBrowsing', {
  method: 'GET',
})
export const clearBrowsing = send('vyapi/common/clearBrowsing', { method: 'GET' })
export const getThreadRecommend = stored<{ id: Id }, PostRecord[]>('/vyapi/common/getThreadRecommend', {
  empty: [],
  cache: ({ id }) => ({ cacheTime: 7200, uni: id }),
})
