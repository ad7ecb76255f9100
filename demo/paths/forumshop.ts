/*
 * Sells memberships of paid forums. payStatus tells the caller the price, the period and whether
 * the forum can be joined now. Buying takes two calls in order: the confirmation gives out a key
 * that is tied to one forum, and creating the order needs that key. The membership itself begins
 * in the order's settle(), which writes the end date and the member into the forum.
 */
import { type Call, type Paths, loggedIn, ok, refuse } from '../call'
import { confirm, confirmation, makeOrder } from '../shop/cashier'
import { forumById, isPaid, mayVisit } from '../community/forums'
import type { Forum } from '../seed'
import type { Sums } from '../sums'
import { dateTime } from '../time'

const day = 86_400_000
const date = (time: number) => dateTime(time).slice(0, 10)

/**
 * `entrance` holds the first and last day as distances from today: [-3, 5] is open, [2, 9] isn't
 * yet. Without it a forum is open.
 */
const isOpen = ({ entrance }: Forum) => !entrance || (entrance[0] <= 0 && entrance[1] >= 0)

/** The end of a membership that is paid for now. */
function nextEnd({ paidUntil, members }: Forum, uid = 0) {
  // Renewing early loses nothing: with 30 days left the new end is 395 days away, after a lapse it
  // is 365. An old date of somebody who is no longer a member doesn't count.
  const until = members.has(uid) ? (paidUntil.get(uid) ?? 0) : 0
  return Math.max(Date.now(), until) + 365 * day
}

/** The price of a forum. iPhones pay in tokens, unless it costs points. */
function priceOf({ price = 0, priceIn, priceOnIos }: Forum, isIos: boolean): Sums {
  // Points are checked first, so a separate iPhone price has no effect on such a forum.
  if (priceIn === 'points') return { score1: price }
  if (isIos && priceOnIos) return { tokens: priceOnIos }
  return priceIn === 'tokens' ? { tokens: price } : { yuan: price }
}

/** What a paid forum costs the caller, or that they have paid. */
function payStatus(call: Call) {
  const forum = forumById(call, call.fields.fid)
  if (!forum || !isPaid(forum)) return refuse('该版块无需付费')
  const uid = call.member?.uid ?? 0
  const isUser = mayVisit(call, forum)
  // Whoever is inside and has an end date sees that one. Others see the end that paying now would
  // bring.
  const ends = (isUser && forum.paidUntil.get(uid)) || nextEnd(forum, uid)
  const entrance = forum.entrance?.map(days => date(Date.now() + days * day))
  return ok({
    is_user: isUser,
    is_no_pay: !!forum.freeEntry && !!uid,
    pay_forum_type: forum.joining === 'bought' ? 2 : 1,
    pay_forum_price_type: { points: 3, tokens: 2, yuan: 1 }[forum.priceIn ?? 'yuan'],
    period_of_validity: forum.joining === 'bought' ? '永久有效' : `${date(ends - 365 * day)}至${date(ends)}`,
    pay_forum_join_time: isOpen(forum),
    pay_forum_join_time_begin: entrance?.[0] ?? '',
    pay_forum_join_time_end: entrance?.[1] ?? '',
    price: forum.price ?? 0,
    integral_name: forum.priceIn === 'points' ? '积分' : '',
    price_ios: forum.priceOnIos ?? '',
  })
}

/** Forums that cost something. */
export const forumshop: Paths = {
  'vyapi/forumshop/is_no_forum_user': payStatus,
  'vyapi/forumshop/forum_confirm_order': call => {
    loggedIn(call)
    const forum = forumById(call, call.fields.fid)
    if (!forum || !isPaid(forum)) return refuse('该版块无需付费')
    if (!isOpen(forum)) return refuse('加入入口已关闭')
    return ok({ order_key: confirm(call, `forum ${forum.id}`), pay_type: { flag: { flag: 'score1' } } })
  },
  'vyapi/forumshop/forum_create_order': call => {
    const { uid } = loggedIn(call)
    const forum = forumById(call, call.fields.fid)
    const confirmed = confirmation(call)
    // The text must match the one given to confirm(), so a key for one forum can't order another.
    if (!forum || confirmed?.what !== `forum ${forum.id}`) return refuse('订单已失效')
    const { id } = makeOrder(call, {
      kind: 'forum',
      key: confirmed.key,
      title: `加入版块 ${forum.name}`,
      prices: [priceOf(forum, call.fields.system === 'ios')],
      settle() {
        // The date has to be set before the member is added: nextEnd ignores an old date only
        // while the uid isn't in `members`.
        forum.paidUntil.set(uid, nextEnd(forum, uid))
        forum.members.add(uid)
      },
    })
    return ok({ order_id: id })
  },
}
