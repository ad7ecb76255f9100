/*
 * Keeps the comments of each post in the site's community map, and finds, sorts and renders them.
 * commentsOn has to come first for a post: it fills the map, and the lookups by id and by floor
 * read nothing else. A record is built for one viewer, whose likes and identity decide some of its
 * fields.
 */
import type { CommentRecord } from '@/api/records'
import { flag } from '../call'
import { type Viewer, writerOf } from '../members/people'
import type { Comment, Post } from '../seed'
import { makeComments } from '../seed/long'
import type { Site } from '../site'
import { seconds, timeText } from '../time'

/** All comments on a post, with the replies on their floors, the oldest first. */
export function commentsOn({ community: { comments } }: Site, post: Post): Comment[] {
  const known = comments.get(post.id) ?? makeComments(post, post.guests ?? 0)
  // Stored at once, so that later calls get the same array and changes to it last.
  comments.set(post.id, known)
  return known
}

/**
 * Finds nothing on a post whose comments commentsOn has not yet put into the map.
 */
export const commentById = ({ community }: Site, id: unknown) =>
  [...community.comments.values()].flat().find(comment => comment.id === Number(id))

export const repliesTo = (site: Site, { id, post }: Comment) =>
  (site.community.comments.get(post) ?? []).filter(({ floor }) => floor === id)

export function commentRecord(viewer: Viewer, post: Post, comment: Comment): CommentRecord {
  const { site, member } = viewer
  const { pictures, mentions = [], departments = [], to } = comment
  const writer = writerOf(viewer, post, comment)
  // A reply gets no replies of its own, which ends the recursion of commentRecord after one level.
  const replies = comment.floor ? [] : repliesTo(site, comment)
  return {
    id: comment.id,
    tid: comment.post,
    user: writer,
    to_user: to && writerOf(viewer, post, to),
    author_uid: writer.uid,
    user_id: writer.uid,
    nameless_id: flag(comment.anonymous),
    is_postReply_author: flag(member?.uid === comment.by),
    // The app's preview of a floor removes this marker.
    content: comment.floor && pictures.length ? `${comment.content}[图片]` : comment.content,
    contentText: comment.content,
    ...(post.event
      ? { image: pictures }
      : { image: pictures.map(image => ({ image })), image_artwork_master: pictures }),
    time: timeText(comment.time),
    detail_time: timeText(comment.time),
    create_new_time: seconds(comment.time),
    is_support: flag(member && comment.likedBy.has(member.uid)),
    support_count: comment.likes + comment.likedBy.size,
    is_top: flag(comment.top),
    is_accept: flag(post.question?.accepted === comment.id),
    commentType: comment.addition ? 'author' : '',
    is_at: flag(mentions.length + departments.length),
    at_user: mentions.flatMap(uid => site.member(uid) ?? []).map(({ uid, nickname }) => ({ uid, nickname })),
    at_department: departments.map(dep_name => ({ dep_name })),
    comment: replies.slice(0, 2).map(reply => commentRecord(viewer, post, reply)),
    comment_count: replies.length,
  }
}

const likes = ({ likes, likedBy }: Comment) => likes + likedBy.size

/** 1 latest, 2 hot, 3 earliest; accepted comments and those on top always come first. */
export function sorted(comments: Comment[], order: number, accepted?: number) {
  // With accepted 7, comment 7 ranks 2, one on top 1 and the rest 0; the chosen order only settles
  // equal ranks.
  const rank = ({ id, top }: Comment) => (id === accepted ? 2 : top ? 1 : 0)
  const compare = (one: Comment, other: Comment) =>
    order === 2 ? likes(other) - likes(one) : order === 3 ? one.time - other.time : other.time - one.time
  // Sorts a copy, since sorting in place would reorder the array that the site keeps.
  return [...comments].sort((one, other) => rank(other) - rank(one) || compare(one, other))
}
