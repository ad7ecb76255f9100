/*
 * Loads the leaderboards: `rankList` fetches the boards with their leading entries, and the other
 * calls fetch the entries of one kind of ranking. `rankList` and `threadRankList` go through
 * `stored` and say with `cache` how an answer is kept; the rest are plain requests.
 */
import { get, list, type Nothing, post, type Rows, stored } from './call'
import type { Numeric, PostRecord, TopicRecord, UserSummary } from './records'
import type { Id } from './reply'

export interface RankedMember extends Pick<UserSummary, 'uid' | 'avatar' | 'avatar_128' | 'nickname'> {
  score: Numeric
  /** What is counted. */
  score_name?: string
}
export interface PopularMember extends Pick<UserSummary, 'uid' | 'avatar' | 'nickname'> {
  fans: Numeric
  new_fans?: Numeric
  last_fans?: Numeric
}
/**
 * Ties a board's id to the type of its entries, so checking `id` narrows `rank_list`: with 6 it
 * holds `PopularMember` entries, with 7 plain strings.
 */
interface BoardOf<Ids extends number, Entry> {
  id: Ids
  title_one: string
  sort: Numeric
  /** Its leading entries. */
  rank_list?: Entry[]
}
/** Posts by their comments: 1 posts, 2 videos, 3 short posts, 4 news. */
export type HotBoard = BoardOf<1 | 2 | 3 | 4, { thread?: PostRecord }>
/** 5 topics, 6 popularity, 7 searches, 8 points, 9 to 11 sign-ins. */
export type Board =
  | HotBoard
  | BoardOf<5, { topic?: TopicRecord }>
  | BoardOf<6, PopularMember>
  | BoardOf<7, string>
  | BoardOf<8, RankedMember>
  | BoardOf<9 | 10 | 11, unknown>
export const rankList = stored<Nothing, Board[]>('commonapi/rank/RankList', {
  ...list,
  method: 'GET',
  // Needs no `uni`, as the call has no parameters that could tell one answer from another.
  cache: () => ({ cacheTime: 600 }),
})
/** `time_type` "4": all time. */
export const threadRankList = stored<Rows & { type: Id; time_type: number | string }, PostRecord[]>(
  'commonapi/rank/ThreadRankList',
  {
    ...list,
    // Only the string "4" gets cache settings; a number 4 doesn't match. `uni` keeps pages apart:
    // type 1, page 2, row 20 give "1-2-20". A new parameter that changes the answer has to go in
    // there too.
    cache: ({ type, time_type, page, row }) =>
      time_type === '4' ? { cacheTime: 600, uni: [type, page, row].join('-') } : undefined,
  },
)
export const topicRankList = get<Rows, TopicRecord[]>('commonapi/rank/TopicRankList', list)
/** `type`: "all" or "week". */
export const userRankList = post<Rows & { type: string }, { list: PopularMember[] }>(
  'commonapi/rank/UserRankList',
  { empty: { list: [] } },
)
export const hotSearchRankList = get<Rows, { keyword: string }[]>('commonapi/rank/HotSearchRankList', list)
/**
 * `yes` stands after the spread, so it wins over one that `list` may bring.
 */
export const scoreRankList = get<Nothing, RankedMember[]>('/commonapi/rank/scoreRankList', {
  ...list,
  yes: 'code',
})
/**
 * `userSignRankList` filters out entries without a user, so `user` can be read unchecked, and the
 * list may be shorter than the one received.
 */
export interface SignedMember {
  id: Id
  uid: Id
  user: UserSummary
  today?: Numeric
  /** Days. */
  continuous: Numeric
  accumulate: Numeric
}
/** `type`: "today", "continuous" or "accumulate". */
export const userSignRankList = post<{ type: string }, SignedMember[]>('/commonapi/rank/userSignRankList', {
  empty: [],
  // Who has left the site may still have a place.
  complete: members => members.filter(({ user }) => user),
})
