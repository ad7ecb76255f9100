/*
 * Shows point balances and sells things tied to posts: tips, locked parts and a look at a paid
 * answer. The handlers check the post first and then call makeOrder with the accepted prices and a
 * settle callback, and the app gets back the order's id. What the buyer gains is written in
 * settle, not when the order is made. The exception is a look priced in something other than
 * tokens, which is charged and settled within the same call.
 */
import { inTokens, takeAtOnce } from '../community/bounties'
import { type Paths, loggedIn, ok, refuse, refuseInWords } from '../call'
import { makeOrder } from '../shop/cashier'
import { balanceOf } from '../shop/money'
import { summaryOf } from '../members/people'
import { lockedParts, postById } from '../community/posts'
import { isScore, scores, type Sums, usualScores } from '../sums'

/** The price of a post. Posts have a number for what they are paid in. */
const postPrice = (amount: number, kind: 0 | 1 | 2): Sums =>
  [{ yuan: amount }, { score1: amount }, { tokens: amount }][kind] ?? {}

/** Points, tips, and posts that are paid for. */
export const money: Paths = {
  'commonapi/index/myScore': call => {
    const member = loggedIn(call)
    // A kind with a zero balance is left out unless it is listed in usualScores, so those stay
    // visible even when empty.
    return ok(
      Object.keys(scores)
        .filter(isScore)
        .map(flag => ({ name: scores[flag], value: balanceOf(call.site, member, flag), flag, type: flag }))
        .filter(({ flag, value }) => value || usualScores.some(usual => usual === flag)),
    )
  },

  'vyapi/user/getRewardPrice': () => ok([1, 2, 5, 10, 50, 200].map(num => ({ num }))),
  'vyapi/user/reward': call => {
    const member = loggedIn(call)
    const post = postById(call, call.fields.thread_id)
    const author = call.site.member(post?.by)
    const amount = Number(call.fields.amount)
    if (!post?.more?.reward_open || !author) return refuse('该帖子不支持打赏')
    if (author === member) return refuse('不能打赏自己')
    // Written as a negated comparison so that NaN, from a missing or unreadable amount, is refused
    // along with zero and negative numbers.
    if (!(amount > 0)) return refuse('打赏金额有误')
    const { id } = makeOrder(call, {
      kind: 'tip',
      seller: author.uid,
      title: `打赏 ${author.nickname}`,
      prices: [{ yuan: amount }, { tokens: amount }, { score1: amount }],
      settle() {
        // The earlier tips are read when settle runs, not when the order is made, so tips settled
        // in between are kept. A count of "2" becomes 3, and the newest avatar goes first.
        const { count = 0, avatar = [] } = post.more?.reward_user ?? {}
        const tipped = { count: Number(count) + 1, avatar: [summaryOf(call, member).avatar, ...avatar] }
        post.more = { ...post.more, reward_user: tipped }
      },
    })
    return ok({ order_id: id })
  },
  'vyapi/com/createPayOrder': call => {
    const { uid } = loggedIn(call)
    const post = postById(call, call.fields.tid)
    if (!post?.pay) return refuse('该帖子无需付费')
    // With no locked parts left there is nothing to sell, so no second order is made.
    if (!lockedParts(call, post).length) return refuse('您已购买过该帖子')
    const { id } = makeOrder(call, {
      kind: 'post',
      seller: post.by,
      title: `购买 ${post.title || '付费动态'}`,
      prices: [postPrice(post.pay.amount, post.pay.in)],
      settle: () => post.paidBy.add(uid),
    })
    return ok({ order_id: id })
  },
  'vyapi/answer/payLook': call => {
    const member = loggedIn(call)
    const post = postById(call, call.fields.tid)
    const { look: price, lookIn = 1 } = post?.question ?? {}
    if (!post || !price) return refuseInWords('该问题暂不支持围观')
    const settle = () => post.paidBy.add(member.uid)
    const title = `围观 ${post.title}`
    // Tokens go through an order that the app pays separately, so needPay is true and settle waits
    // for it.
    if (lookIn === inTokens) {
      const { id } = makeOrder(call, {
        kind: 'paidAnswer',
        seller: post.by,
        title,
        prices: [{ tokens: price }],
        settle,
      })
      const more = { title: post.title, money: price, successTip: '围观支付成功！' }
      return ok({ needPay: true, orderId: id, ...more })
    }
    if (!takeAtOnce(call.site, member, lookIn, price, title)) return refuseInWords('积分不足')
    const asker = call.site.member(post.by)
    // The same function pays the asker: a price of 10 is passed as -10, which turns the charge
    // into income.
    if (asker) takeAtOnce(call.site, asker, lookIn, -price, `收入：${title}`, 25)
    settle()
    return ok({ needPay: false })
  },
}
