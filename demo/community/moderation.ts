/*
 * Holds what waits for those who look after forums: posts, comments, requests to join or to
 * moderate, and mutes. Each list is made per site through perSite, and callers change the arrays
 * in place, so a decision is simply a removal. Seeded entries derive from their index, which
 * spreads them evenly over the watched forums and keeps their ids in separate ranges.
 */
import { photo as photoAddress } from '../pictures'
import type { Comment, Post } from '../seed'
import { type Draft, photo, publish } from '../seed/draft'
import { perSite, type Site } from '../site'

/** A forum that the ordinary member looks after, 户外徒步, and one of the site itself. */
const watched = [21, 1, 2]
/**
 * Goes round the watched forums: index 0 gives 21, 1 gives 1, 2 gives 2 and 3 gives 21 again.
 */
const fidOf = (index: number) => watched[index % watched.length] ?? 1

const texts = [
  '周末想去东岭，有没有一起拼车的？',
  '新买的炉头第一次用，风大的时候火很小，是不是哪里没装好。',
  '整理了一份本地书店清单，营业时间都打过电话确认。',
  '低价代购名牌手表，加我微信',
]
/**
 * In the same order as the texts, because both are picked by the same index.
 */
const titles = ['东岭拼车', '炉头火小怎么办？', '本地书店清单', '名表低价转让']

/** Posts that wait for a review: articles, questions and short ones. */
export const waitingPosts = perSite((): Post[] =>
  Array.from({ length: 25 }, (_, index) => {
    const type = ([1, 1, 4, 12, 13] as const)[index % 5] ?? 1
    const draft: Draft = {
      type,
      by: 4 + (index % 20),
      ago: index + 1,
      forums: [fidOf(index)],
      title: type === 1 && index % 2 ? '' : (titles[index % titles.length] ?? ''),
      text: texts[index % texts.length] ?? '',
      photos: index % 3 ? [] : [photo('lake', index + 1)],
      review: true,
    }
    // Ids run from 40000 to 40024.
    return publish(40_000 + index, draft)
  }),
)
/**
 * Gives the words found. Test its length, since an empty array is truthy too.
 */
export const sensitiveIn = (text: string) => ['代购', '微信'].filter(word => text.includes(word))

/** All posts that wait for a review, with those that members have written since the first day. */
export const postsInReview = (site: Site) => [
  ...site.community.posts.filter(({ review }) => review),
  ...waitingPosts(site),
]

interface WaitingComment {
  fid?: number
  comment: Comment
}
/** They fit below any post. */
const remarks = ['写得真好，收藏了。', '照片是在哪里拍的？', '同意，我也是这么做的。', '低价代购，加我微信']

export const waitingComments = perSite((site: Site): WaitingComment[] => {
  // Looks at the first forum alone; a post without one gets 0, which is not watched.
  const fits = ({ forums: [fid = 0], photos }: Post) => watched.includes(fid) && photos.length
  const posts = site.community.posts.filter(fits).slice(0, 12)
  // The times go back by 4e6 ms, about 67 minutes, per comment, but never before the post itself.
  return posts.map((post, index) => ({
    fid: post.forums[0],
    comment: {
      id: 7000 + index,
      post: post.id,
      floor: 0,
      by: 5 + index,
      content: remarks[index % remarks.length] ?? '',
      pictures: [],
      time: Math.max(post.time, Date.now() - index * 4e6),
      likes: 0,
      likedBy: new Set(),
      anonymous: index === 3,
    },
  }))
})

export interface Waiting {
  id: number
  fid: number
  uid: number
  time: number
  reason: string
  image: string[]
}
const day = 86_400_000
const reasons = ['喜欢徒步，周末常去东岭。', '', '朋友推荐来的，想多认识一些人。']

/**
 * Three requests in a row have equally many pictures: none for index 0 to 2, one for 3 to 5, nine
 * for 6 to 8, then none again.
 */
export const joinRequests = perSite((): Waiting[] =>
  Array.from({ length: 12 }, (_, index) => ({
    id: 8000 + index,
    fid: fidOf(index),
    uid: 40 + index,
    time: Date.now() - index * day * 0.4,
    reason: reasons[index % reasons.length] ?? '',
    image: Array.from({ length: [0, 1, 9][Math.floor(index / 3) % 3] ?? 0 }, (_, place) =>
      photoAddress('forest', 800, 800, place + 1),
    ),
  })),
)
export const moderatorRequests = perSite((): Waiting[] =>
  Array.from({ length: 3 }, (_, index) => ({
    id: 8100 + index,
    fid: fidOf(index),
    uid: 12 + index,
    time: Date.now() - index * day,
    reason: '每天都在，愿意帮忙维护讨论氛围。',
    image: [],
  })),
)

interface Mute {
  id: number
  /**
   * Without a forum the mute holds on the whole site.
   */
  fid?: number
  uid: number
  hours: number
  end: number
}
export const mutes = perSite((): Mute[] =>
  Array.from({ length: 11 }, (_, index) => ({
    id: 8200 + index,
    fid: index === 4 ? undefined : fidOf(index),
    uid: 41 + index,
    hours: (index + 2) * 24,
    end: Date.now() + (index + 1) * day,
  })),
)
export function silence(site: Site, { uid, fid, hours }: Pick<Mute, 'uid' | 'fid' | 'hours'>) {
  mutes(site).unshift({ id: site.newId(), uid, fid, hours, end: Date.now() + hours * 3_600_000 })
}
/**
 * Mutes that have ended stay in the list, so the end is compared each time. Without a forum only
 * mutes for the whole site count.
 */
export const isSilenced = (site: Site, uid: number, forum?: number) =>
  mutes(site).some(
    mute => mute.uid === uid && (mute.fid === undefined || mute.fid === forum) && mute.end > Date.now(),
  )
