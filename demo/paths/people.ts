import { type Paths, loggedIn, ok, pageOf, refuse } from '../call'
import { pseudonym, summaryOf } from '../people'
import { isListed, postRecord } from '../posts'
import { longList } from '../seed/long'

/** What members see of each other. */
export const people: Paths = {
  'vyapi/user/userCard': call => {
    // A nameless writer's card isn't shown, but it isn't refused either.
    if (Number(call.fields.uid) >= pseudonym) return ok({})
    const member = call.site.member(call.fields.uid)
    if (!member || member.disabled) return refuse('用户已被禁用')
    return ok(summaryOf(call, member))
  },
  'vyapi/user/myPost': call => {
    const uid = Number(call.fields.uid)
    const { site, member } = call
    const own = member?.uid === uid
    if (member) site.follows.look(member.uid, uid)
    const posts = [...site.community.posts, ...longList(site.community)]
      .filter(post => post.by === uid && isListed(call, post) && (own || !post.anonymous))
      .sort((one, other) => other.time - one.time)
    return ok({ list: pageOf(posts, call.fields).map(post => postRecord(call, post)), count: posts.length })
  },

  'vyapi/common/Blacklist': call =>
    ok([...(call.site.blocked.get(loggedIn(call).uid) ?? [])].map(uid => ({ uid }))),
  'vyapi/common/doBlack': call => {
    const { uid } = loggedIn(call)
    const blocked = call.site.blocked.get(uid) ?? new Set<number>()
    call.site.blocked.set(uid, blocked)
    const other = Number(call.fields.uid)
    if (blocked.delete(other)) return ok({ info: '已移出黑名单' })
    blocked.add(other)
    return ok({ info: '已拉黑' })
  },

  'vyapi/user/assign_user_data': call => {
    const { uid } = loggedIn(call)
    const wanted = String(call.fields.nickname ?? '')
    const { members } = call.site.community
    const found = members.filter(member => member.uid !== uid && member.nickname.includes(wanted))
    const followed = call.site.follows.followedBy(uid)
    const records = (known: boolean) =>
      pageOf(
        found.filter(member => followed.has(member.uid) === known),
        call.fields,
        50,
      ).map(member => summaryOf(call, member))
    return ok([{ 我的关注: records(true), 其他成员: records(false) }])
  },
}
