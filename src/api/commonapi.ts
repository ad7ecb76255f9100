import { get, list, type Nothing, post, type Rows, send } from './call'
import type { InitConfigAnswer } from './initConfig'
import type { LoginResult, Numeric, PostRecord, TopicRecord, UserSummary } from './records'
import { type Id, isOk, type Reply } from './reply'

// The site

const getCommonConfig = get<Nothing, InitConfigAnswer>('/commonapi/system/get_common_config', {
  yes: 'not-error',
})

let held: { reply: Reply<InitConfigAnswer>; time: number } | undefined
let underWay: Promise<Reply<InitConfigAnswer>> | undefined

function refreshCommonConfig() {
  if (underWay) return underWay
  const call = getCommonConfig()
    .then(reply => {
      const isWhole = isOk(reply) && Array.isArray(reply.data.login_set)
      if (isWhole && call === underWay) held = { reply, time: Date.now() }
      return reply
    })
    .finally(() => call === underWay && (underWay = undefined))
  return (underWay = call)
}

/**
 * The site's settings. What is held is given at once, and asked for again when it is older than half a minute: `renewed`
 * hears what came. Each caller has a copy of its own.
 */
export async function getCommonConfigCached(renewed: (reply: Reply<InitConfigAnswer>) => void = () => {}) {
  if (!held) return structuredClone(await refreshCommonConfig())
  if (Date.now() - held.time >= 30_000) void refreshCommonConfig().then(renewed)
  return structuredClone(held.reply)
}

/** For who has changed a setting of their own: an answer that is under way may not know of it yet. */
export function dropCommonConfig() {
  held = undefined
  underWay = undefined
}

/** The first is the user agreement, the second the privacy agreement. */
export const getAgreement = get<Nothing, { id: Id; name: string }[]>('/commonapi/system/get_agreement', {
  empty: [],
})
export const getAgreementOne = post<{ id?: Id }, { content?: string }>('/commonapi/system/get_agreement_one')
/** `related_information`: pictures of the licences. */
export const getCompany = get<Nothing, { company_name: string; related_information: string[] }>(
  '/commonapi/system/get_company',
  { cache: () => ({ cacheTime: 600 }) },
)
/** Who answers members' questions about the shop, and how they are reached. */
export interface SiteService {
  /** A picture of a code that leads to a chat. */
  service_code?: string
  shop_phone?: string
  site_service_nickname?: string
  site_service_identity?: string
  site_service_introduce?: string
  site_service_avatar?: string
}
export const getSiteService = get<Nothing, SiteService>('/commonapi/index/get_site_service', {
  yes: 'either',
})
export interface AppVersion {
  version: string
  /** What is new. */
  remark: string
  /** 0: members can't go on without it. */
  upgrade_way: Numeric
  /** 1: iOS. */
  platform: Numeric
  /** In Apple's store. */
  ios_url: string
  url: string
}
/** The newest one. `platform`: 1 iOS, 2 Android, empty for a computer. */
export const getAppVersion = get<{ platform: 1 | 2 | '' }, AppVersion>('/commonapi/index/get_app_version', {
  yes: 'not-error',
})
/** What changed on the back end since a copy was stored. */
export const getCacheFlushList = get<Nothing, { name: string; update_time: Numeric }[]>(
  '/commonapi/index/get_cache_flush_list',
  { empty: [] },
)

// Members

/** Where a member of a partner's website is logged in. */
export const userWebsiteAutoLogin = post<
  { appKey?: string; endtimestamp?: string; user_token?: string; token?: string; sign?: string },
  LoginResult
>('/commonapi/User/userWebsiteAutoLogin', {
  yes: 'not-error',
  defaults: { appKey: '', endtimestamp: '', user_token: '', token: '', sign: '' },
})
/** Names the phone that the member's push messages go to. */
export const bindUserCid = send<{ cid: string }>('/commonapi/app_message/bind_user_cid')
export const myScore = get<Nothing, { name: string; value: Numeric; flag?: string }[]>(
  '/commonapi/index/myScore',
  {
    empty: [],
  },
)
/** A change of the member's points. */
export interface PointsEntry {
  /** "签到", or where the change comes from. */
  model?: string
  /** 0: what was done has been undone. */
  type?: Numeric
  explain?: string
  /** Seconds. */
  create_time: Numeric
  score?: { name: string; value: Numeric }[]
}
/** `type`: "all", "plus" or "reduce"; `flag`: a kind of points, or empty. */
export const myScoreLog = get<{ type: string; page?: number; flag?: string }, PointsEntry[]>(
  '/commonapi/index/myScoreLog',
  list,
)

// Files

/** What the document service wants to know; `status` 0: there is no preview, `info` says why. */
interface DocumentAccess {
  status?: Numeric
  info?: string
  WebofficeURL?: string
  AccessToken?: string
}
/** The preview of an attachment: a web address, or a file in the document service. */
export const viewFile = (id: Id, thread_id: Id) =>
  get<object, DocumentAccess | string>('/commonapi/ali_file/viewFile')({ id, thread_id })
/** Allows an upload straight to the video service. */
export const createSignature = get<Nothing, { signature: string }>('/commonapi/Index/createSignature')
export const imageToBase64 = post<{ image_src: string }, string>('/commonapi/index/imageToBase64')

// Rankings

export interface RankedMember extends Pick<UserSummary, 'uid' | 'avatar' | 'avatar_128' | 'nickname'> {
  score: Numeric
  /** What is counted. */
  score_name: string
}
export interface PopularMember extends Pick<UserSummary, 'uid' | 'avatar' | 'nickname'> {
  fans: Numeric
  new_fans?: Numeric
  last_fans?: Numeric
}

interface BoardOf<Ids extends number, Entry> {
  id: Ids
  title_one: string
  sort: Numeric
  /** Its leading entries. */
  rank_list?: Entry[]
}
/** Posts by their comments: 1 posts, 2 videos, 3 short posts, 4 news. */
export type HotBoard = BoardOf<1 | 2 | 3 | 4, { thread: PostRecord }>
/** 5 topics, 6 popularity, 7 searches, 8 points, 9 to 11 sign-ins. */
export type Board =
  | HotBoard
  | BoardOf<5, { topic: TopicRecord }>
  | BoardOf<6, PopularMember>
  | BoardOf<7, string>
  | BoardOf<8, RankedMember>
  | BoardOf<9 | 10 | 11, unknown>

export const rankList = get<Nothing, Board[]>('commonapi/rank/RankList', {
  ...list,
  cache: () => ({ cacheTime: 600 }),
})
/** `time_type` "4": all time. */
export const threadRankList = post<Rows & { type: Id; time_type: Numeric }, PostRecord[]>(
  'commonapi/rank/ThreadRankList',
  {
    ...list,
    defaults: { page: 1 },
    cache: ({ type, time_type, page, row }) =>
      time_type === '4' ? { cacheTime: 600, uni: [type, page, row].join('-') } : undefined,
  },
)
export const topicRankList = get<Rows, TopicRecord[]>('commonapi/rank/TopicRankList', {
  ...list,
  defaults: { page: 1 },
})
/** `type`: "all" or "week". */
export const userRankList = post<Rows & { type: string }, { list: PopularMember[] }>(
  'commonapi/rank/UserRankList',
  { yes: 'not-error', empty: { list: [] }, defaults: { page: 1 } },
)
export const hotSearchRankList = get<Rows, { keyword: string }[]>('commonapi/rank/HotSearchRankList', list)
export const scoreRankList = get<Nothing, RankedMember[]>('/commonapi/rank/scoreRankList', {
  yes: 'code',
  empty: [],
})

export interface SignedMember {
  id: Id
  uid: Id
  user: UserSummary
  today: Numeric
  /** Days. */
  continuous: Numeric
  accumulate: Numeric
}
/** `type`: "today", "continuous" or "accumulate". */
export const userSignRankList = post<{ type: string }, SignedMember[]>('/commonapi/rank/userSignRankList', {
  empty: [],
})

// Counters

/** `user_type`: "new" or "active". */
export const firstUser = send<{ platform: string; user_type: string }>('/commonapi/system/firstUser')
export const censusClick = send<{ id: Id }>('/commonapi/system/censusClick')
export const visitViewCount = send<{ type: string }>('/commonapi/system/visitViewCount')
export const shareCount = send<{ platform: string; thread_id?: Id }>('/commonapi/system/shareCount')
