/*
 * Answers what members ask about themselves: their grade, membership, order counts and standing as
 * a distributor. The distributor's record is the only state changed here. `distributorOf` creates
 * and stores it on first use, and an application then moves it from applied to approved.
 */
import { belongingsOf, membershipRecord } from '../members/belongings'
import { type Call, type Paths, loggedIn, ok, refuse } from '../call'
import { gradeOf } from '../shop/money'
import { ordersIn } from '../shop/orders'
import { distributorsOf } from '../shop/distributors'
import { notYet } from '../seed/distributors'
import { tell } from '../members/notices'
import { dateTime, soon } from '../time'

/**
 * Stores the record it hands out, so changes that callers make to it are still there at the next
 * call.
 */
function distributorOf(call: Call) {
  const { uid } = loggedIn(call)
  const all = distributorsOf(call.site)
  const own = all.get(uid) ?? notYet()
  all.set(uid, own)
  return own
}

/** The member's own record, numbers and rights. */
export const me: Paths = {
  'vyapi/user/usergrade': call => ok({ usergrade: gradeOf(call.site, loggedIn(call)) }),
  'vyapi/membership/get_membership_info': call => {
    const membership = membershipRecord(belongingsOf(call.site, loggedIn(call)))
    if (!membership.id) return refuse('您还不是会员')
    // `expire_time` is in seconds, hence the factor 1000, and the cut keeps the date without the
    // time. An empty value is passed on unformatted.
    const { expire_time } = membership
    return ok({
      ...membership,
      expire_time_format: expire_time && dateTime(Number(expire_time) * 1000).slice(0, 10),
    })
  },
  'ebapi/user_api/get_user_order_num': call => {
    // Takes its states from the signature of `ordersIn`, so a state unknown there fails the type
    // check.
    const count = (state: Parameters<typeof ordersIn>[2]) => ordersIn(call, 'mall', state).length
    return ok({
      non_payment: count('unpaid'),
      need_send_order: count('paid'),
      wait_order: count('sent'),
      need_evaluate_order: count('received'),
      refund_order: count('refunding'),
    })
  },
  'shareapi/index/howToSeller': call => ok(distributorOf(call)),
  'shareapi/index/applySell': call => {
    const distributor = distributorOf(call)
    // The mark is set before the approval is scheduled, so a second application in between is
    // refused.
    if (Number(distributor.on_apply) === 1) return refuse('您已提交过申请，请耐心等待审核')
    distributor.on_apply = 1
    // The callback holds the same stored object, so `howToSeller` shows the approval afterwards.
    soon(() => {
      distributor.is_seller = 1
      const content = '你已经是推广员了，去推广中心看看。'
      tell(call.site, loggedIn(call).uid, { title: '推广申请已通过', content, route: 'promotion_center' })
    })
    return ok('申请已提交')
  },
}
