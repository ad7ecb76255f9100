import { type Call, type Paths, loggedIn, ok, refuse } from '../call'
import { membershipOf } from '../membership'
import { gradeOf } from '../money'
import { newcomer } from '../seed/standing'

function standingOf(call: Call) {
  const { uid } = loggedIn(call)
  const standing = call.site.standings.get(uid) ?? newcomer()
  call.site.standings.set(uid, standing)
  return standing
}

/** What a member is to the site. */
export const me: Paths = {
  'vyapi/user/usergrade': call => ok({ usergrade: gradeOf(call.site, loggedIn(call)) }),
  'vyapi/membership/get_membership_info': call => ok(membershipOf(call.site, loggedIn(call).uid)),
  'ebapi/user_api/get_user_order_num': call => {
    const [non_payment, need_send_order, wait_order, need_evaluate_order, refund_order] = standingOf(call)
      .orders ?? [0, 0, 0, 0, 0]
    return ok({ non_payment, need_send_order, wait_order, need_evaluate_order, refund_order })
  },
  'shareapi/index/howToSeller': call => ok(standingOf(call).distributor),
  'shareapi/index/applySell': call => {
    const { distributor } = standingOf(call)
    if (Number(distributor.on_apply) === 1) return refuse('您已提交过申请，请耐心等待审核')
    distributor.on_apply = 1
    return ok('申请已提交')
  },
}
