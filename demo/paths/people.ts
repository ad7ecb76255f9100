/*
 * Keeps each member's blacklist and finds members by nickname. Blocking reaches into the follows
 * as well, which the search uses to split its results into followed and other members.
 */
import { type Paths, loggedIn, ok, pageOf } from '../call'
import { blocked, summaryOf } from '../members/people'

/** What members see of each other. */
export const people: Paths = {
  'vyapi/common/Blacklist': call =>
    ok(
      [...(blocked(call.site).get(loggedIn(call).uid) ?? [])].flatMap(uid => {
        const member = call.site.member(uid)
        return member ? summaryOf(call, member) : []
      }),
    ),
  'vyapi/common/doBlack': call => {
    const { uid } = loggedIn(call)
    // A first-time set has to be stored on the next line, or the change would be lost.
    const own = blocked(call.site).get(uid) ?? new Set<number>()
    blocked(call.site).set(uid, own)
    const other = Number(call.fields.uid)
    // The call is a switch: delete returns true if the other was blocked, and then nothing is
    // added.
    if (own.delete(other)) return ok({ info: '已移出黑名单' })
    own.add(other)
    // The blocked member stops following this one. Unblocking doesn't bring that back.
    call.site.follows.followedBy(other).delete(uid)
    return ok({ info: '已拉黑' })
  },

  'vyapi/user/assign_user_data': call => {
    const { uid } = loggedIn(call)
    const wanted = String(call.fields.nickname ?? '')
    const { members } = call.site.community
    const found = members.filter(member => member.uid !== uid && member.nickname.includes(wanted))
    const followed = call.site.follows.followedBy(uid)
    // The two groups are paged separately, so one page can hold up to 50 of each.
    const records = (known: boolean) =>
      pageOf(
        found.filter(member => followed.has(member.uid) === known),
        call.fields,
        50,
      ).map(member => summaryOf(call, member))
    return ok([{ 我的关注: records(true), 其他成员: records(false) }])
  },
}
