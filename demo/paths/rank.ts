/*
 * Builds the ranking boards and the full list behind most of them. Posts pass through `discussed`,
 * which picks them by board number and orders them by comment count. Members pass through
 * `members`, which turns each into an entry and sorts by one of its fields. The overview of boards
 * cuts its rows from the same helpers as the full lists, so the two agree in order. Several member
 * figures are computed from the uid, which keeps them the same from call to call without storing
 * anything.
 */
import type { Board, PopularMember, RankedMember, SignedMember } from '@/api/rankings'
import type { PostRecord } from '@/api/records'
import { type Call, type Paths, ok, pageOf, refuse } from '../call'
import { commentsOn } from '../community/comments'
import { summaryOf } from '../members/people'
import { isListed, postRecord } from '../community/posts'
import type { Post } from '../seed'
import { topicsFor } from '../community/topics'
import { longList } from '../seed/long'
import { isNew } from '../seed/members'
import { searches } from '../seed/ranking'

const day = 86_400_000

/** The posts of each board, by its number: posts, videos, short posts, news. */
const carries: Record<string, (call: Call) => Post[]> = {
  // Short posts are left out here because board 3 carries them.
  1: ({ site }) => site.community.posts.filter(({ type, short }) => type === 1 && !short),
  // Videos come from two places, posts of type 6 and the separate clips, and are ranked together
  // afterwards.
  2: ({ site: { community } }) => [...community.posts.filter(({ type }) => type === 6), ...community.clips],
  3: ({ site: { community } }) => [
    ...community.posts.filter(({ short }) => short),
    ...longList(community).slice(0, 40),
  ],
  4: ({ site }) => site.community.posts.filter(({ type }) => type === 4),
}

/** The most discussed posts of the last days. The sixth has neither title nor text, the seventh no picture. */
function discussed(call: Call, board: unknown, days = Infinity): PostRecord[] {
  const comments = (post: Post) => commentsOn(call.site, post).length
  // An unknown board number gives an empty list. With `days` at Infinity each age passes the test;
  // with 7, a post must be younger than 604,800,000 ms.
  return (carries[String(board)]?.(call) ?? [])
    .filter(post => isListed(call, post) && Date.now() - post.time < days * day)
    .sort((one, other) => comments(other) - comments(one))
    .slice(0, 40)
    .map((post, index) => {
      const record = postRecord(call, post)
      // Without a cover of its own, a post shows its first thumbnail, or an empty string if it has
      // none.
      const cover = record.cover || (record.image_170_170?.[0]?.image ?? '')
      // The index is the place after sorting, not tied to a post: another period or new comments
      // move the blank title to a different one.
      if (index === 5) return { ...record, cover, title: '', summary: '' }
      return { ...record, cover: index === 6 ? '0' : cover }
    })
}

const topics = (call: Call) =>
  topicsFor(call)
    .sort((one, other) => other.views - one.views)
    .map(({ id, title, views }) => ({ id, title, view_count: views }))

/** All members but new ones, sorted by a number, the highest first. */
const members = <Entry>(
  call: Call,
  entry: (member: ReturnType<typeof summaryOf>) => Entry,
  by: keyof Entry,
) =>
  call.site.community.members
    .filter(member => !isNew(member))
    .map(member => entry(summaryOf(call, member)))
    .sort((one, other) => Number(other[by]) - Number(one[by]))

const popular = (call: Call, type: unknown): PopularMember[] =>
  members(
    call,
    ({ uid, avatar, nickname, fans = 0 }) => {
      // Ranges from 0 to 11: uid 5 gives 35 % 12 = 11. `last_fans` repeats whichever number the
      // list is sorted by.
      const new_fans = (Number(uid) * 7) % 12
      return { uid, avatar, nickname, fans, new_fans, last_fans: type === 'week' ? new_fans : fans }
    },
    type === 'week' ? 'new_fans' : 'fans',
  )

const byPoints = (call: Call): RankedMember[] =>
  members(
    call,
    ({ uid, avatar, avatar_128, nickname }) => {
      // Squaring spreads the scores out at the top. Uid 3 gives 23757 % 400 = 157, squared 24649,
      // divided by 8 and rounded 3081.
      const score = ((Number(uid) * 7919) % 400) ** 2 / 8
      return { uid, avatar, avatar_128, nickname, score: Math.round(score), score_name: '积分' }
    },
    'score',
  ).slice(0, 12)

/**
 * `type` is also the name of the field sorted by, so each accepted type must stay a numeric field
 * of the entry.
 */
const signedIn = (call: Call, type: 'today' | 'continuous' | 'accumulate'): SignedMember[] =>
  members(
    call,
    user => {
      const accumulate = (Number(user.uid) * 379) % 1300
      // Taken from `accumulate`, so a run of days can't exceed the total: uid 5 gives 1895 % 1300
      // = 595, and 595 % 97 = 13.
      const continuous = accumulate % 97
      return { id: user.uid, uid: user.uid, user, today: (Number(user.uid) % 9) + 1, continuous, accumulate }
    },
    type,
  ).slice(0, 20)

export const rank: Paths = {
  'commonapi/rank/RankList': call => {
    const hot = (id: 1 | 2 | 3 | 4, title_one: string, sort: number): Board => {
      const rank_list = discussed(call, id).map(thread => ({ thread }))
      return { id, title_one, sort, rank_list: rank_list.slice(0, 3) }
    }
    // The boards go out in this order; `sort` is sent along as data and isn't applied here.
    const boards: Board[] = [
      hot(1, '帖子热评榜', 1),
      hot(2, '视频热评榜', 2),
      hot(3, '动态热评榜', 5),
      hot(4, '资讯热评榜', 10),
      {
        id: 5,
        title_one: '话题榜',
        sort: 4,
        rank_list: topics(call)
          .slice(0, 6)
          .map(topic => ({ topic })),
      },
      { id: 7, title_one: '热搜榜', sort: 3, rank_list: searches.slice(0, 12) },
      { id: 6, title_one: '人气榜', sort: 6, rank_list: popular(call, 'all').slice(0, 6) },
      { id: 8, title_one: '积分榜', sort: 7, rank_list: byPoints(call).slice(0, 6) },
      { id: 9, title_one: '签到榜', sort: 8, rank_list: [] },
    ]
    return ok(boards.map(board => ({ ...board, title_two: '' })))
  },
  'commonapi/rank/ThreadRankList': call => {
    // 0 means all time, then 1, 7 and 30 days. The remainder wraps 5 round to 1. A missing
    // `time_type` gives NaN, which finds no entry, so `discussed` falls back to its default of
    // Infinity.
    const days = [Infinity, 1, 7, 30][Number(call.fields.time_type) % 4]
    return ok(pageOf(discussed(call, call.fields.type, days), call.fields))
  },
  'commonapi/rank/TopicRankList': call => ok(pageOf(topics(call), call.fields, 20)),
  'commonapi/rank/HotSearchRankList': ({ fields }) =>
    ok(pageOf(searches, fields).map(keyword => ({ keyword }))),
  'commonapi/rank/UserRankList': call => {
    const { type } = call.fields
    // The words travel in `data` here, with an empty string given to `refuse`.
    if (type !== 'all' && type !== 'week') return { ...refuse(''), data: '参数错误' }
    return ok({ list: pageOf(popular(call, type), call.fields) })
  },
  'commonapi/rank/scoreRankList': call => ok(byPoints(call)),
  'commonapi/rank/userSignRankList': call => {
    const { type } = call.fields
    // Also narrows `type` to the three names `signedIn` can sort by.
    if (type !== 'today' && type !== 'continuous' && type !== 'accumulate') return refuse('参数错误')
    return ok(signedIn(call, type))
  },
}
