import type { CommentNotice, LikeNotice, MentionNotice } from '@/api/notices'
import type { Call } from '../call'
import { commentById } from '../community/comments'
import { summaryOf, writerOf } from './people'
import { photo } from '../pictures'
import { isListed, postRecord } from '../community/posts'
import type { Comment, Post } from '../seed'
import { siteNotices, type SystemNotice, systemNotices } from '../seed/notices'
import { perSite, type Site } from '../site'
import { timeText } from '../time'

/** Each kind counts as read once its list has been opened. */
export type NoticeKind = 'received' | 'mentions' | 'follow' | 'system' | 'push' | 'site' | 'posts' | 'support'

const allSystemNotices = perSite(() => new Map<number, SystemNotice[]>())

/** A member's own: invitations are answered. */
export function systemNoticesOf(site: Site, uid: number) {
  const all = allSystemNotices(site)
  const own = all.get(uid) ?? systemNotices()
  all.set(uid, own)
  return own
}

export const tell = (site: Site, uid: number, notice: SystemNotice) =>
  systemNoticesOf(site, uid).unshift({ ...notice, time: Date.now() })

interface Told<Record> {
  time: number
  record: Record
}

const hour = 3_600_000
const newestFirst = <Record>(list: Told<Record>[]) => list.sort((one, other) => other.time - one.time)

const cover = ({ photos: [first] }: Post) =>
  first && photo(first.subject, first.width, first.height, first.number)

function withPosts({ site: { community } }: Call): [Comment, Post][] {
  return community.posts.flatMap(post =>
    post.guests
      ? []
      : (community.comments.get(post.id) ?? []).map((comment): [Comment, Post] => [comment, post]),
  )
}

function commentNotice(call: Call, comment: Comment, post: Post): CommentNotice {
  const head = comment.floor ? commentById(call.site, comment.floor) : undefined
  const writer = writerOf(call, post, comment)
  const { title, summary } = postRecord(call, post)
  return {
    user: writer,
    create_time: timeText(comment.time),
    own_post_content: { content: comment.content, image: comment.pictures, author_uid: writer.uid },
    own_post_id: comment.id,
    post_id: head?.id ?? '',
    post_content: head?.content ?? '',
    route: post.event ? 'reply_event' : 'reply',
    post: {
      tid: post.id,
      event_id: post.event?.id,
      title,
      content: summary ?? '',
      image: [cover(post) ?? []].flat(),
      detail_thread: {
        user: writerOf(call, post, post),
        is_support_reply_nameless: post.anonymousComments ? 1 : 0,
      },
    },
  }
}

const commentsWhere = (call: Call, isWanted: (comment: Comment, post: Post) => boolean) =>
  newestFirst(
    withPosts(call)
      .filter(([comment, post]) => isWanted(comment, post))
      .map(([comment, post]) => ({ time: comment.time, record: commentNotice(call, comment, post) })),
  )

export const received = (call: Call, uid: number) =>
  commentsWhere(call, ({ by, floor, to }, post) => by !== uid && (floor ? to?.by : post.by) === uid)

export const written = (call: Call, uid: number) => commentsWhere(call, ({ by }) => by === uid)

export function mentions(call: Call, uid: number) {
  const member = call.site.member(uid)
  const me = { uid, nickname: member?.nickname ?? '' }
  const inComments = withPosts(call)
    .filter(([comment]) => comment.mentions?.includes(uid))
    .map(([comment, post]): Told<MentionNotice> => {
      const { user, create_time, own_post_id, post_id, post_content } = commentNotice(call, comment, post)
      return {
        time: comment.time,
        record: {
          id: comment.id,
          own_post_id,
          post_id,
          post_content,
          tid: post.id,
          author_uid: user.uid,
          post: {
            user,
            create_time,
            content: comment.content,
            image: comment.pictures,
            at_user: [me],
            detail_thread: { is_support_reply_nameless: post.anonymousComments ? 1 : 0 },
          },
          thread: postRecord(call, post),
        },
      }
    })
  // The ordinary member's friends name them in most of what they write, and in the first of it twice.
  const posts =
    uid === 1
      ? call.site.community.posts.filter(({ by, type, anonymous }) => by !== uid && type === 1 && !anonymous)
      : []
  const inPosts = [posts[0] ?? [], posts.slice(0, 24)].flat().map((post, index): Told<MentionNotice> => ({
    time: post.time,
    record: {
      id: 900_000 + index,
      tid: post.id,
      author_uid: post.by,
      post: {},
      thread: { ...postRecord(call, post), create_time: Math.floor(post.time / 1000) },
    },
  }))
  return newestFirst([...inComments, ...inPosts])
}

export const followers = (call: Call, uid: number) =>
  call.site.follows.fansOf(uid).flatMap((fan, index) => {
    const member = call.site.member(fan)
    if (!member) return []
    const time = Date.now() - (index + 1) * 5 * hour
    const user = summaryOf(call, member)
    return {
      time,
      record: { id: fan, user: { ...user, is_follow: user.is_follow ? 2 : 0 }, create_time: timeText(time) },
    }
  })

/** Who likes what the member has written; the eighth tells of something that is gone. */
export function likes(call: Call, uid: number): Told<LikeNotice>[] {
  const own = call.site.community.posts.filter(({ by, review }) => by === uid && !review)
  const author = call.site.member(uid)
  return Array.from({ length: own.length ? 23 : 0 }, (_, index) => {
    const time = Date.now() - index * 2.5 * hour
    const post = own[index % own.length]
    const fan = call.site.member(4 + index)
    const { title, summary = '' } = post ? postRecord(call, post) : {}
    return {
      time,
      record: {
        user: fan && summaryOf(call, fan),
        create_time: timeText(time),
        route: index % 4 ? 'thread' : 'reply',
        post:
          post && index !== 7
            ? {
                tid: post.id,
                type_name: { name: '帖子' },
                image: [cover(post) ?? []].flat(),
                user: author && summaryOf(call, author),
                title,
                content: summary,
              }
            : undefined,
      },
    }
  })
}

export const system = ({ site }: Call, uid: number) =>
  systemNoticesOf(site, uid).map((notice, index) => {
    const { time = Date.now() - (index + 1) * 4 * hour, ...record } = notice
    return { time, record: { ...record, create_time: timeText(time) } }
  })

export const push = (call: Call) =>
  call.site.community.posts
    .filter(post => isListed(call, post) && post.photos.length && post.title)
    .slice(0, 25)
    .map((post, index) => {
      const time = Date.now() - (index + 1) * 20 * hour
      const summary = postRecord(call, post).summary?.replace('，', '，&nbsp;') ?? ''
      return {
        time,
        record: {
          create_time: timeText(time),
          tid: post.id,
          logo: cover(post) ?? '',
          title: post.title,
          summary,
        },
      }
    })

export const site = () =>
  siteNotices.map((notice, index) => {
    const time = Date.now() - (index + 1) * 60 * hour
    return { time, record: { ...notice, create_time: timeText(time) } }
  })

export function posts(call: Call, uid: number) {
  const followed = call.site.follows.followedBy(uid)
  return newestFirst(
    call.site.community.posts
      .filter(post => followed.has(post.by) && !post.anonymous && isListed(call, post))
      .map(post => ({
        time: post.time,
        record: { post: postRecord(call, post), send_time: timeText(post.time) },
      })),
  )
}
