/*
 * Builds the lists of notices that a member can open, from replies, mentions and likes to
 * followers and system messages. Most are worked out anew at each call from the site's posts,
 * comments and follows, with isListed deciding for the caller which posts count. Two things are
 * kept per site: the system notices, in a list made when a member's are first needed, and the
 * likes given since the first day. Where something from before site.began has no time of its own,
 * it gets one counted back from there. The builders return each record with a time in
 * milliseconds.
 */
import type { CommentNotice, LikeNotice, MentionNotice } from '@/api/notices'
import type { PostRecord } from '@/api/records'
import type { Call } from '../call'
import { commentById } from '../community/comments'
import { hasBlocked, joinedAt, summaryOf, writerOf } from './people'
import { isNew } from '../seed/members'
import { isListed, postById, postRecord } from '../community/posts'
import type { Comment, Post } from '../seed'
import { firstTasks, siteNotices, type SystemNotice, systemNotices } from '../seed/notices'
import { perSite, type Site } from '../site'
import { timeText } from '../time'

const hour = 3_600_000

const allSystemNotices = perSite(() => new Map<number, SystemNotice[]>())

/** The system notices of a member. They can answer the invitations among them. */
export function systemNoticesOf(site: Site, uid: number) {
  const all = allSystemNotices(site)
  const member = site.member(uid)
  /** Whoever leads a forum has invited others to it. Only those who have accepted have joined. */
  const fits = ({ fid, invite_status }: SystemNotice) => {
    // A notice whose fid leads to no forum fits everybody.
    const forum = site.forum(fid)
    return !forum || (!forum.admins.includes(uid) && forum.members.has(uid) === (invite_status === 1))
  }
  const seeded = member && isNew(member) ? [firstTasks] : systemNotices().filter(fits)
  // The list is made once and then kept, so joining a forum later doesn't change which notices are
  // in it. The seeds are copied and dated 4, 8, 12 hours before the site began, but not before the
  // member joined: with joined at 0, they all get the time of the beginning.
  const own =
    all.get(uid) ??
    seeded.map((notice, index) => ({
      ...notice,
      time: Math.max(site.began - (index + 1) * 4 * hour, member ? joinedAt(site, member) : 0),
    }))
  all.set(uid, own)
  return own
}

/**
 * Works because systemNoticesOf returns the stored array itself, so the notice put in front stays
 * there. A time in the given notice is overwritten.
 */
export const tell = (site: Site, uid: number, notice: SystemNotice) =>
  systemNoticesOf(site, uid).unshift({ ...notice, time: Date.now() })

interface Told<Record> {
  time: number
  record: Record
}

/**
 * Sorts the array in place, so pass one made for the purpose, not a stored list.
 */
const newestFirst = <Record>(list: Told<Record>[]) => list.sort((one, other) => other.time - one.time)

const coverOf = ({ video_cover, image }: PostRecord) => video_cover || image?.[0]?.image

/**
 * Pairs each comment with its post, as the notices need both. Posts with guests and those not
 * listed for the caller are left out together with their comments.
 */
function withPosts(call: Call): [Comment, Post][] {
  const { community } = call.site
  return community.posts.flatMap(post =>
    post.guests || !isListed(call, post)
      ? []
      : (community.comments.get(post.id) ?? []).map((comment): [Comment, Post] => [comment, post]),
  )
}

/**
 * Here own_post is the comment itself, and post_id the one that heads its floor, or empty if it
 * stands directly under the post. The author's uid comes from writerOf, not from the comment, so
 * that an anonymous writer appears under a pseudonym.
 */
function commentNotice(call: Call, comment: Comment, post: Post): CommentNotice {
  const head = comment.floor ? commentById(call.site, comment.floor) : undefined
  const writer = writerOf(call, post, comment)
  const record = postRecord(call, post)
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
      title: record.title,
      content: record.summary ?? '',
      image: [coverOf(record) ?? []].flat(),
      detail_thread: { user: writerOf(call, post, post) },
    },
  }
}

const commentsWhere = (call: Call, isWanted: (comment: Comment, post: Post) => boolean) =>
  newestFirst(
    withPosts(call)
      .filter(([comment, post]) => isWanted(comment, post))
      .map(([comment, post]) => ({ time: comment.time, record: commentNotice(call, comment, post) })),
  )

/**
 * Within a floor, a comment counts for the member it answers, not for the post's author; outside
 * one, it counts for the author. What members write to themselves is left out.
 */
export const received = (call: Call, uid: number) =>
  commentsWhere(call, ({ by, floor, to }, post) => by !== uid && (floor ? to?.by : post.by) === uid)

export const written = (call: Call, uid: number) => commentsWhere(call, ({ by }) => by === uid)

export function mentions(call: Call, uid: number) {
  const member = call.site.member(uid)
  const me = { uid, nickname: member?.nickname ?? '' }
  const inComments = withPosts(call)
    .filter(([{ by, mentions }]) => mentions?.includes(uid) && !hasBlocked(call.site, uid, by))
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
          author_uid: comment.by,
          post: {
            user,
            create_time,
            content: comment.content,
            image: comment.pictures,
            at_user: [me],
          },
          thread: postRecord(call, post),
        },
      }
    })
  // An at_user entry with uid -1 names everybody, but reaches just the members of the post's
  // forums.
  const isInside = (forums: number[]) => forums.some(id => call.site.forum(id)?.members.has(uid))
  // Friends of the ordinary member mention them in most of their posts, and twice in the last one.
  const isNamed = ({ by, type, anonymous, time, more, forums }: Post) =>
    by !== uid &&
    !hasBlocked(call.site, uid, by) &&
    ((Array.isArray(more?.at_user) &&
      more.at_user.some(other => other.uid === uid || (other.uid === -1 && isInside(forums)))) ||
      (uid === 1 && type === 1 && !anonymous && time < call.site.began))
  const posts = call.site.community.posts.filter(post => isNamed(post) && isListed(call, post))
  // The latest post comes twice, then up to 23 others. Ids are numbered from 900_000 by position,
  // so the two copies differ: 900_000 and 900_001. Without posts, flat() turns the empty arrays
  // into an empty list.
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
  newestFirst(
    call.site.follows.fansOf(uid).flatMap((fan, index) => {
      const member = call.site.member(fan)
      if (!member) return []
      // Follows from the first day have no recorded start, so they are spaced by five hours: the
      // second fan, if so, began ten hours before the site did.
      const time = call.site.follows.since(fan, uid) ?? call.site.began - (index + 1) * 5 * hour
      const user = summaryOf(call, member)
      // The app gets 2 here when the caller follows the fan as well, otherwise 0.
      return {
        time,
        record: {
          id: fan,
          user: { ...user, is_follow: user.is_follow ? 2 : 0 },
          create_time: timeText(time),
        },
      }
    }),
  )

/** The likes given since the site's first day. */
export const givenLikes = perSite((): { fan: number; liked: Post | Comment; time: number }[] => [])

/** What was liked: a post, or a comment on it. */
function likedRecord(call: Call, post: Post, comment?: Comment): LikeNotice['post'] {
  const record = postRecord(call, post)
  const liked = comment
    ? { image: comment.pictures, user: writerOf(call, post, comment), content: comment.content }
    : {
        image: [coverOf(record) ?? []].flat(),
        user: record.user,
        title: record.title,
        content: record.summary,
      }
  return { tid: record.id, type_name: { name: '帖子' }, ...liked }
}

/**
 * A like outlasts what it was for: if the post is missing or not listed, the notice stays but has
 * no post.
 */
function likeNotice(call: Call, fan: number, time: number, post?: Post, comment?: Comment): Told<LikeNotice> {
  const member = call.site.member(fan)
  return {
    time,
    record: {
      user: member && summaryOf(call, member),
      create_time: timeText(time),
      route: comment ? 'reply' : 'thread',
      post: post && isListed(call, post) ? likedRecord(call, post, comment) : undefined,
    },
  }
}

/** The likes that a member has got. The eighth from before the first day is for something that is gone. */
export function likes(call: Call, uid: number) {
  const { began, community } = call.site
  // Only a comment has the field post, which tells the two kinds of liked things apart. Likes for
  // one's own writing are skipped.
  const given = givenLikes(call.site)
    .filter(({ fan, liked }) => liked.by === uid && fan !== uid)
    .map(({ fan, liked, time }) =>
      'post' in liked
        ? likeNotice(call, fan, time, postById(call, liked.post), liked)
        : likeNotice(call, fan, time, liked),
    )
  const own = community.posts.filter(({ by, review, time }) => by === uid && !review && time < began)
  const comments = withPosts(call).filter(([comment]) => comment.by === uid && comment.time < began)
  const count = own.reduce((sum, { likes }) => sum + likes, 0)
  // Makes up at most 23 likes, and no more than the member's early posts have in total. Every
  // fourth is for a comment: indexes 0, 4 and 8 take comments 0, 1 and 2, starting over at the
  // end. Without comments the remainder is NaN, which finds nothing, so a post is used. The time
  // is never before that of the thing liked.
  const earlier = Array.from({ length: Math.min(23, count) }, (_, index) => {
    const [comment, commented] = (index % 4 ? undefined : comments[(index / 4) % comments.length]) ?? []
    const post = commented ?? own[index % own.length]
    const time = Math.max(began - index * 2.5 * hour, (comment ?? post)?.time ?? 0)
    return likeNotice(call, 4 + index, time, index === 7 ? undefined : post, comment)
  })
  return newestFirst([...given, ...earlier])
}

export const system = ({ site }: Call, uid: number) =>
  systemNoticesOf(site, uid).map(({ time = 0, ...record }) => ({
    time,
    record: { ...record, create_time: timeText(time) },
  }))

/**
 * Times follow from the position, 20 hours apart, not from the posts: the third is dated 60 hours
 * before the site began.
 */
export const push = (call: Call) =>
  call.site.community.posts
    .filter(post => post.time < call.site.began && isListed(call, post) && post.photos.length && post.title)
    .slice(0, 25)
    .map((post, index) => {
      const time = call.site.began - (index + 1) * 20 * hour
      const record = postRecord(call, post)
      const summary = record.summary?.replace('，', '，&nbsp;') ?? ''
      return {
        time,
        record: {
          create_time: timeText(time),
          tid: post.id,
          logo: coverOf(record) ?? '',
          title: post.title,
          summary,
        },
      }
    })

export const site = ({ site: { began } }: Call) =>
  siteNotices.map((notice, index) => {
    const time = began - (index + 1) * 60 * hour
    return { time, record: { ...notice, create_time: timeText(time) } }
  })

export function posts(call: Call, uid: number) {
  const followed = call.site.follows.followedBy(uid)
  // Anonymous posts are left out, since their mere presence here would tell that somebody the
  // member follows wrote them.
  return newestFirst(
    call.site.community.posts
      .filter(post => followed.has(post.by) && !post.anonymous && isListed(call, post))
      .map(post => ({
        time: post.time,
        record: { post: postRecord(call, post), send_time: timeText(post.time) },
      })),
  )
}
