import { randomUUID } from 'node:crypto'
import { inTokens, takePoints } from '../bounties'
import { type Call, type Paths, loggedIn, ok, refuse, refuseInWords } from '../call'
import { decipher } from '../cipher'
import { summaryOf } from '../people'
import { siteAddress } from '../pictures'
import { lockedParts, postById } from '../posts'
import { isScore, purseOf, scores } from '../purse'

const ownPurse = (call: Call) => purseOf(call.site, loggedIn(call))

export function order(call: Call, price: number, settle: () => void) {
  const order_id: string = randomUUID()
  call.site.orders.set(order_id, { uid: loggedIn(call).uid, price, settle })
  return { ...ok(''), data: { order_id } }
}

/** The payment app tells the back end by itself that an order is paid. */
const forApp = (id: string, price: number) => ({
  out_trade_no: id,
  total_amount: String(price),
  notify_url: `${siteAddress}demo/paid?order_id=${id}`,
})

/** Tips, posts that are paid for, and the cashier for every order. */
export const money: Paths = {
  'payapi/index/get_my_wallet': call => {
    const { yue, virtual } = ownPurse(call)
    if (yue === undefined) return refuse('请先设置支付密码', { error_code: 'no_password' })
    return ok({ enable_money: yue.toFixed(2), token_ios: virtual, token_other: virtual })
  },
  'commonapi/index/myScore': call => {
    const { exp, score1, score2 } = ownPurse(call)
    return ok([
      { name: scores.exp, value: exp },
      { name: scores.score1, value: score1 },
      { name: scores.score2, value: score2 },
    ])
  },

  'vyapi/user/getRewardPrice': () => ok([1, 2, 5, 10, 50, 200].map(num => ({ num }))),
  'vyapi/user/reward': call => {
    const member = loggedIn(call)
    const post = postById(call, call.fields.thread_id)
    const amount = Number(call.fields.amount)
    if (!post?.more?.reward_open) return refuse('该帖子不支持打赏')
    if (post.by === member.uid) return refuse('不能打赏自己')
    if (!(amount > 0)) return refuse('打赏金额有误')
    return order(call, amount, () => {
      const { count = 0, avatar = [] } = post.more?.reward_user ?? {}
      const tipped = { count: Number(count) + 1, avatar: [summaryOf(call, member).avatar, ...avatar] }
      post.more = { ...post.more, reward_user: tipped }
    })
  },
  'vyapi/com/createPayOrder': call => {
    const { uid } = loggedIn(call)
    const post = postById(call, call.fields.tid)
    if (!post?.pay) return refuse('该帖子无需付费')
    if (!lockedParts(call, post).length) return refuse('您已购买过该帖子')
    return order(call, post.pay.amount, () => post.paidBy.add(uid))
  },
  'vyapi/answer/payLook': call => {
    const member = loggedIn(call)
    const post = postById(call, call.fields.tid)
    const { look: price, lookIn = 1 } = post?.question ?? {}
    if (!post || !price) return refuseInWords('该问题暂不支持围观')
    if (lookIn === inTokens) {
      const { data } = order(call, price, () => post.paidBy.add(member.uid))
      const more = { title: post.title, money: price, successTip: '围观支付成功！' }
      return ok({ needPay: true, orderId: data.order_id, ...more })
    }
    if (!takePoints(call.site, member, lookIn, price)) return refuseInWords('积分不足')
    post.paidBy.add(member.uid)
    return ok({ needPay: false })
  },

  'payapi/index/pay_order': call => {
    const { uid } = loggedIn(call)
    const { order_id, paytype, password, flag } = call.fields
    const id = String(order_id)
    const order = call.site.orders.get(id)
    if (order?.uid !== uid) return refuse('订单不存在或已支付')
    const app = forApp(id, order.price)
    if (paytype === 'weixin_app') return ok({ data: { appConfig: app } })
    if (paytype === 'alipay') {
      const order_info = Object.entries(app).map(pair => pair.join('='))
      return ok({ data: { order_info: order_info.join('&') } })
    }
    const purse = ownPurse(call)
    const score = isScore(flag) ? flag : 'score1'
    const kind = paytype === 'yue' || paytype === 'virtual' ? paytype : score
    if (kind !== score && decipher(password) !== '123456') return refuse('支付密码错误')
    const rest = (purse[kind] ?? 0) - order.price
    if (rest < 0) return { code: 200, msg: 'fail', data: { info: kind === score ? '积分不足' : '余额不足' } }
    purse[kind] = rest
    call.site.orders.delete(id)
    order.settle()
    return ok({ info: '支付成功' })
  },
  'demo/paid': ({ site, fields }) => {
    const id = String(fields.order_id)
    site.orders.get(id)?.settle()
    site.orders.delete(id)
    return ok('')
  },
}
