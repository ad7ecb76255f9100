import { type Call, loggedIn, ok, refuse } from '../call'
import { commentById, commentsOn, repliesTo } from './comments'
import { isSilenced, waitingComments } from './moderation'
import { siteAddress } from '../pictures'
import type { Comment, Post } from '../seed'
import { departments } from '../seed/departments'
import { checkBlocked } from '../members/people'
import { countDeed } from '../members/signing'

export const ids = (text: unknown) =>
  String(text ?? '')
    .split(',')
    .map(Number)
    .filter(Boolean)

/** The addresses of uploaded pictures, whose paths come as a JSON text. */
export function uploaded(paths: unknown): string[] {
  const list: unknown = paths ? JSON.parse(String(paths)) : []
  return Array.isArray(list)
    ? list
        .filter(path => /^\/public\/member\/[\w-]+\.\w+$/.test(path))
        .map(path => siteAddress + path.slice(1))
    : []
}

/** A word that the site's moderation refuses, so that the app's dialogs for it can be tried. */
export const forbidden = '代开发票'

/** Adds a member's comment to a post or activity. An answer to a comment goes on its floor. */
export function write(call: Call, post: Post) {
  const member = loggedIn(call)
  const { site, fields } = call
  const content = String(fields.content ?? '').trim()
  const pictures = uploaded(fields.image)
  if (member.muted || post.forums.some(id => isSilenced(site, member.uid, id))) return refuse('您已被禁言')
  if (post.commentsClosed) return refuse('评论已关闭')
  if (!content && !pictures.length) return refuse('请输入评论内容')
  const isHandedIn = content.includes(forbidden)
  if (isHandedIn && !Number(fields.artificial)) return refuse('内容包含违规词', { is_ai: 1, word: forbidden })

  checkBlocked(call, post.by)
  const answered = Number(fields.to_reply_id) ? commentById(site, fields.to_reply_id) : undefined
  // Below activities the app names only the member who is answered.
  const isMeant = ({ by }: Comment) => by === Number(fields.to_reply_uid)
  const second = fields.to_reply_second_id
    ? commentById(site, fields.to_reply_second_id)
    : answered && repliesTo(site, answered).filter(isMeant).at(-1)
  const addition = !!post.question && !answered && member.uid === post.by
  const comment: Comment = {
    id: site.newId(),
    post: post.id,
    floor: answered ? answered.floor || answered.id : 0,
    to: second ?? answered,
    by: member.uid,
    content,
    pictures,
    time: Date.now(),
    likes: 0,
    likedBy: new Set(),
    anonymous: !!Number(fields.is_nameless) && post.anonymousComments,
    addition,
    mentions: ids(fields.at_user),
    departments: departments
      .filter(({ id }) => ids(fields.at_department).includes(id))
      .map(({ name }) => name),
  }
  if (isHandedIn) {
    waitingComments(site).unshift({ fid: post.forums[0], comment })
    return ok({ info: '已提交人工审核' })
  }
  commentsOn(site, post).push(comment)
  countDeed(site, member, 'pinglun')
  return ok({ info: addition ? '补充成功' : post.question ? '回答成功' : '评论成功' })
}
