import type { PostRecord } from '@/api/records'
import { type Call, type Paths, flag, loggedIn, ok } from '../call'
import { administers, forumById } from '../community/forums'
import { silence } from '../community/moderation'
import { addEntry } from '../shop/money'
import { isOwn, postById } from '../community/posts'
import type { Post } from '../seed'
import { perSite } from '../site'
import { scores } from '../sums'
import { dateTime } from '../time'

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
const endings: Record<string, keyof PostRecord | undefined> = {
  index_top: 'index_top_end_time',
  top: 'top_end_time',
  detail_top: 'detail_top_end_time',
}

const note = (post: Post, more: Partial<PostRecord>) => (post.more = { ...post.more, ...more })

interface Given {
  flag: string
  num: number
}
const kinds = [
  { flag: 'score1', name: scores.score1, quota: 100 },
  { flag: 'score2', name: scores.score2, quota: 20 },
]

/** Points that each administrator has given to authors. */
const givenBy = perSite(() => new Map<number, Given[]>())

/** What an administrator may still give today. */
function quotas({ site, member }: Call) {
  const given = givenBy(site).get(member?.uid ?? 0) ?? []
  return kinds.map(({ flag, name, quota }) => {
    const spent = given.filter(one => one.flag === flag).reduce((sum, { num }) => sum + num, 0)
    return { flag, name, have_num: quota - spent }
  })
}

/** Gives points to an author. When that isn't possible, it returns the reason. */
function givePoints(call: Call, post: Post) {
  const { uid } = loggedIn(call)
  const asked: { flag: string; num: string }[] = JSON.parse(String(call.fields.reward || '[]'))
  const given: Given[] = asked.map(({ flag, num }) => ({ flag, num: Number(num) }))
  const words = given.map(({ flag, num }) => {
    const quota = quotas(call).find(quota => quota.flag === flag)
    return quota && num > 0 && num <= quota.have_num ? `${num} ${quota.name}` : undefined
  })
  if (words.includes(undefined)) return '积分额度不足'
  if (!given.length) return undefined
  givenBy(call.site).set(uid, [...(givenBy(call.site).get(uid) ?? []), ...given])
  const author = call.site.member(post.by)
  const sums = Object.fromEntries(given.map(({ flag, num }) => [flag, num]))
  if (author) addEntry(call.site, author, sums, { info: '管理员奖励' })
  note(post, { reward: `管理员奖励作者 ${words.join('、')}：${String(call.fields.reward_explain)}` })
}

/** How administrators and authors look after posts. */
export const manage: Paths = {
  'vyapi/com/management': call => {
    loggedIn(call)
    const { id, type, is_on, end_time, custom } = call.fields
    const post = postById(call, id)
    if (!post) return gone
    if (!administers(call, post.forums[0])) return refused('没有管理权限')
    const on = flag(Number(is_on))
    const end = Number(custom) ? Date.parse(`${String(end_time)}+08:00`) : Date.now() + Number(end_time) * day
    const ending = endings[String(type)]
    if (ending && on && !(end > Date.now())) return refused('截止时间须晚于当前时间')
    const problem = givePoints(call, post)
    if (problem) return refused(problem)
    const field = flags[String(type)]
    if (field) note(post, { [field]: on })
    if (ending) note(post, { [ending]: on ? dateTime(end).slice(0, 16) : '' })
    return ok({ info: '操作成功' })
  },
  'vyapi/com/get_user_have_score': call =>
    administers(call, call.fields.id) ? ok(quotas(call)) : refused('没有可用的积分额度'),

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
    if (field === 'is_close_comment') post.commentsClosed = !on
    else post.anonymousComments = on
    return ok(on ? '已开启' : '已关闭')
  },

  'vyapi/com/prohibit': call => {
    const { uid } = loggedIn(call)
    const forum = forumById(call, call.fields.fid)
    const muted = call.site.member(call.fields.uid)
    if (!forum || !administers(call, forum.id)) return refused('没有管理权限')
    if (!muted || muted.admin || muted.uid === uid) return refused('不能禁言该用户')
    const length = call.site.configuration.prohibit?.time?.find(
      ({ id }) => id === Number(call.fields.prohibit_time),
    )
    if (!length) return refused('请选择禁言时长')
    const hours = Number(length.num) * (Number(length.time_type) === 1 ? 1 : 24)
    silence(call.site, { uid: muted.uid, fid: forum.id, hours })
    return ok('禁言成功')
  },
}
