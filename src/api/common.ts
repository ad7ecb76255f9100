import { getItem } from '@/kit/storage'
import { get, type Limits, list, type Nothing, post, type Rows, send } from './call'
import type {
  ForumRecord,
  GoodsRecord,
  Numeric,
  PostRecord,
  SitePower,
  TopicRecord,
  UserSummary,
} from './records'
import { type Flag, type Id, isForMembers, isOk, okReply, type Reply } from './reply'
import { removeApiCache, storageCache } from './storageCache'

// Likes, collections and followed topics

/** Likes, or takes the like back. `thread_id` is the post that a liked comment belongs to. */
export const doSupport = (model: 'thread' | 'reply' | 'event', row: Id, thread_id?: Id) =>
  send<object, { info?: string; support_count?: Numeric }>('/vyapi/common/doSupport', {
    yes: 'not-error',
    drops() {
      if (model === 'thread') storageCache.removeAllListCache()
      if (model === 'reply' && thread_id) removeApiCache('/vyapi/com/threadReply' + thread_id)
    },
  })({ model, row })
export const collect = send<{ tid: Id }>('/vyapi/common/collect', {
  yes: 'not-error',
  drops: () => storageCache.removeAllListCache(),
})
export const delCollect = send<{ tid: Id }>('/vyapi/common/delCollect', {
  drops: () => storageCache.removeAllListCache(),
})
export const followTopic = send<{ oid: Id }>('/vyapi/common/followTopic', { yes: 'not-error' })
export const followTopicDel = send<{ oid: Id }>('/vyapi/common/followTopicDel', { yes: 'not-error' })

// Searches

/** What a search has found, by kinds; each search brings some of them. */
export interface Found {
  user?: UserSummary[]
  forum?: ForumRecord[]
  topic?: TopicRecord[]
  /** Posts of all kinds. */
  thread_content?: PostRecord[]
  thread?: PostRecord[]
  thread_news?: PostRecord[]
  thread_weibo?: PostRecord[]
  thread_video?: PostRecord[]
  thread_answer?: PostRecord[]
  question?: PostRecord[]
  /** Goods of the mall, and courses of the school. */
  product?: GoodsRecord[]
  zg_goods?: GoodsRecord[]
}
/** Searches the whole site or, with `fid`, one forum. */
export const search = post<Rows & { keyword: string; fid?: Id }, Found>('/vyapi/common/search')
/** Searches the community. */
export const searchKyv = post<Rows & { keyword: string }, Found>('/vyapi/common/searchKYV', {
  defaults: { page: 1, row: 10 },
})
export const getAutoCompletion = post<{ keyword: string }, { keyword: string }[]>(
  '/vyapi/common/get_auto_completion',
  list,
)

// What the member has seen, bought and blocked

export interface ReadPost extends PostRecord {
  browsing_id: Id
  /** Seconds. */
  read_time: Numeric
}
/** `type`: as the site's settings call the kind. */
export const getBrowsingList = get<Limits & { type: string; keyword?: string }, ReadPost[]>(
  'vyapi/common/getBrowsingList',
  { yes: 'code', empty: [] },
)
export const deleteBrowsing = send<{ id: Id }>('vyapi/common/deleteBrowsing', { method: 'GET' })
export const clearBrowsing = send('vyapi/common/clearBrowsing', { method: 'GET' })
/** A list for each purchase. */
export const userBuyProduct = post<Rows, GoodsRecord[][]>('/vyapi/common/user_buy_product', {
  empty: [],
  defaults: { row: 99 },
})
/** What others have got for inviting somebody. */
export const inviteReward = post<Rows, { reward_type?: string; template: string }[]>(
  '/vyapi/common/invite_reward',
  { empty: [] },
)
export interface InvitedMember {
  uid: Id
  avatar?: string
  nickname?: string
  create_time: string
}
export const inviteRecord = post<{ page: number }, { count?: Numeric; data?: InvitedMember[] }>(
  '/vyapi/common/invite_record',
)
export type BlockedMember = Pick<UserSummary, 'uid' | 'nickname' | 'avatar'>
export const blacklist = get<Nothing, BlockedMember[]>('vyapi/common/Blacklist', list)
/** Blocks a member, or ends it. */
export const doBlack = send<{ uid: Id }>('vyapi/common/doBlack', { yes: 'code' })

// The site

export interface NavItem {
  id: Id
  name: string
  icon: string
  link_url?: { url?: string }
  sort?: Numeric
}
/** 1 to 4 are the follow, recommend, forum and topic channels; the site makes all others. */
export interface ChannelRecord {
  id: Id
  title: string
  /** "weixinzhibo": live rooms. */
  sign?: string
  /** Opens first. */
  is_index?: Flag
  /** Pulling down brings posts picked at random. */
  recommend_open?: Flag
  /** So does opening. */
  recommend_first_open?: Flag
  /** The member can neither move nor remove it. */
  fixed?: Flag
  isShow?: Flag
  SortNumber?: Numeric
}
/** `tid`: the post that tells more. */
export interface Announcement {
  title: string
  tid: Id
}
export interface HomeIndex {
  hot_search?: { title: string }[]
  nav: NavItem[]
  channel_list: ChannelRecord[]
  index_top?: PostRecord[]
  announce?: Announcement[]
}
export const pageIndex = get<Nothing, HomeIndex>('/vyapi/common/pageIndex', {
  yes: reply => !isForMembers(reply),
  cache: () => ({ cacheTime: 3600 }),
})
/** The icons of another place: 3 the mall, 5 the school. The first one's `type` 6 makes them a strip of pictures. */
export const nav = post<{ type: number }, (NavItem & { type?: Numeric })[]>('/vyapi/common/nav')
/** Counts a tap on one of the home tab's icons. */
export const navClick = send<{ id: Id }>('vyapi/common/nav_click')
export const getThreadRecommend = post<{ id: Id }, PostRecord[]>('/vyapi/common/getThreadRecommend', {
  empty: [],
  cache: ({ id }) => ({ cacheTime: 7200, uni: id }),
})
export const oneAgreementData = post<{ id: Id }, { id: Id; name?: string; content?: string }>(
  '/vyapi/common/one_agreement_data',
)

// The member's account

/** What is bound to the account that the stored token belongs to. */
export const isMobile = get<
  Nothing,
  { is_bind_phone: Flag; is_bind_email: Flag; is_need_code: Flag; is_bind_code?: Flag | boolean }
>('/vyapi/common/is_mobile', { yes: 'not-error', request: { fixedHeaders: true } })

const askSitePower = post<{ t_type: number }, SitePower>('/vyapi/common/userComSitePower', {
  request: { silentLogin: true },
})
const sitePowers = new Map<string, { answer: Promise<Reply<SitePower>>; time: number }>()

/** What the member may do with posts of one kind (1 posts, 2 short posts, 3 videos, 12 questions), kept for an hour. */
export function userComSitePower({ t_type = 0 }: { t_type?: number }): Promise<Reply<SitePower>> {
  const token = getItem('token')
  if (!token) return Promise.resolve(okReply({}))
  const key = `${token}_${t_type}`
  const held = sitePowers.get(key)
  if (held && Date.now() - held.time < 3_600_000) return held.answer
  const answer = askSitePower({ t_type })
  const forget = () => {
    if (sitePowers.get(key)?.answer === answer) sitePowers.delete(key)
  }
  void answer.then(reply => isOk(reply) || forget())
  sitePowers.set(key, { answer, time: Date.now() })
  return answer
}
