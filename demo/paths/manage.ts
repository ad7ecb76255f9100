/*
 * Lets administrators pin and mark posts and mute members, and lets authors pin their own posts
 * and steer the comments on them. Each handler looks up its target, checks the caller's right and
 * only then changes anything. Marks on posts are written through `note` into the post's `more`,
 * under field names that `flags` and `endings` give for the type in the call.
 */
import type { PostRecord } from '@/api/records'
import { type Paths, flag, loggedIn, ok } from '../call'
import { administers, forumById } from '../community/forums'
import { silence } from '../community/moderation'
import { isOwn, postById } from '../community/posts'
import { givePoints, leftToGive } from '../community/rewards'
import type { Post } from '../seed'
import { dateTime } from '../time'

/**
 * The reason travels in `data`, while `msg` stays the same for all refusals.
 */
const refused = (text: string) => ({ code: 400, msg: 'error', data: text })
const gone = refused('该帖子已被删除')

const day = 86_400_000

/** The post and the flag that a change of that type sets. */
const flags: Record<string, keyof PostRecord | undefined> = {
  index_top: 'index_top',
  top: 'is_top',
  detail_top: 'detail_top',
  essence: 'is_essence',
  light: 'high_light',
}
/**
 * Only pins run out. Types such as `essence` have no entry here, so they skip both the deadline
 * check and the writing of an end.
 */
const endings: Record<string, keyof PostRecord | undefined> = {
  index_top: 'index_top_end_time',
  top: 'top_end_time',
  detail_top: 'detail_top_end_time',
}

/**
 * Replaces `more` with a merged copy: fields that aren't named keep their values, and named ones
 * are overwritten.
 */
const note = (post: Post, more: Partial<PostRecord>) => (post.more = { ...post.more, ...more })

/** How administrators and authors look after posts. */
export const manage: Paths = {
  'vyapi/com/management': call => {
    const member = loggedIn(call)
    const { id, type, is_on, end_time, custom } = call.fields
    const post = postById(call, id)
    if (!post) return gone
    // The right depends on the first forum of the post.
    if (!administers(call, post.forums[0])) return refused('没有管理权限')
    if (type === 'index_top' && !member.admin) return refused('推荐频道的置顶由社区管理员决定')
    const on = flag(Number(is_on))
    // With `custom`, `end_time` is a date text read as UTC+8. Otherwise it is a number of days
    // from now, so 3 adds 259,200,000 ms.
    const end = Number(custom) ? Date.parse(`${String(end_time)}+08:00`) : Date.now() + Number(end_time) * day
    const ending = endings[String(type)]
    // The negated comparison also refuses NaN from an unreadable date. Switching a pin off needs
    // no end.
    if (ending && on && !(end > Date.now())) return refused('截止时间须晚于当前时间')
    // Runs before the marks are written, so a problem with the points leaves them unchanged.
    const problem = givePoints(call, post)
    if (problem) return refused(problem)
    const field = flags[String(type)]
    if (field) note(post, { [field]: on })
    // Switching off clears the end, so no old date stays behind.
    if (ending) note(post, { [ending]: on ? dateTime(end).slice(0, 16) : '' })
    return ok({ info: '操作成功' })
  },
  'vyapi/com/get_user_have_score': call =>
    administers(call, call.fields.id) ? ok(leftToGive(call, call.fields.id)) : refused('没有可用的积分额度'),

  'vyapi/com/setPersonalTop': call => {
    const post = postById(call, call.fields.tid)
    if (!post) return gone
    if (!isOwn(call, post)) return refused('只能置顶自己的内容')
    const top = flag(Number(call.fields.top))
    note(post, { personal_top: top })
    return ok({ info: top ? '置顶成功' : '已取消置顶' })
  },
  'vyapi/com/commentSectionOpenClose': call => {
    const { tid, field, value } = call.fields
    const post = postById(call, tid)
    if (!post) return gone
    if (!isOwn(call, post) && !administers(call, post.forums[0])) return refused('没有管理权限')
    const on = !!Number(value)
    // The value says whether comments are open, the post stores whether they are closed, hence the
    // negation: 1 gives `commentsClosed = false`.
    if (field === 'is_close_comment') post.commentsClosed = !on
    else post.anonymousComments = on
    return ok(on ? '已开启' : '已关闭')
  },

  'vyapi/com/prohibit': call => {
    const { uid } = loggedIn(call)
    const forum = forumById(call, call.fields.fid)
    const muted = call.site.member(call.fields.uid)
    if (!forum || !administers(call, forum.id)) return refused('没有管理权限')
    // Administrators of the whole site can't be muted, nor can callers mute themselves.
    if (!muted || muted.admin || muted.uid === uid) return refused('不能禁言该用户')
    const length = Object.values(call.site.configuration.prohibit?.time || {}).find(
      ({ id }) => id === Number(call.fields.prohibit_time),
    )
    if (!length) return refused('请选择禁言时长')
    // Lengths of type 1 are in hours and others in days: a `num` of 3 gives 3 hours or 72.
    const hours = Number(length.num) * (Number(length.time_type) === 1 ? 1 : 24)
    silence(call.site, { uid: muted.uid, fid: forum.id, hours })
    return ok('禁言成功')
  },
}
