/*
 * Serves members who sell for the site and members who invite friends. The calls about a seller's
 * own income, team, orders and cash-outs pass through one gate, which checks the login and the
 * seller mark before the handler gets the uid. Money lives in a till per member, kept per site and
 * filled with sample figures when first asked for. Cashing out and moving money to the wallet
 * lower the same income, so each sees what the other took. Orders and team members are made up
 * afresh for a call and keep no state.
 */
import { type Call, loggedIn, ok, pageOf, type Paths, refuseInWords } from '../call'
import { forInvitation, inviteCode, invitedBy } from '../members/invitations'
import { summaryOf } from '../members/people'
import { goodsOf } from '../shop/goods'
import { addEntry } from '../shop/money'
import { avatar, photo } from '../pictures'
import { courseRecord, courses } from '../seed/courses'
import { goodsRecord } from '../seed/goods'
import { distributorsOf } from '../shop/distributors'
import { perSite } from '../site'
import { yuan } from '../sums'
import { dateTime } from '../time'

const day = 86_400_000
const notSelling = refuseInWords('请先成为分销商！')

interface CashOut {
  id: number
  out_num: string
  type: string
  account: string
  status: 0 | 1 | 2 | 3
  fail_reason: string
  create_time_show: string
  finish_time_show: string
}

/** The income of members who sell for the site, and what they have taken out. */
const tillsOf = perSite(() => new Map<number, { income: number; out: CashOut[] }>())
/**
 * Returns the stored object itself, so changes that callers make to income and out last. The first
 * call for a uid stores 128.5 and two finished requests.
 */
function tillOf({ site }: Call, uid: number) {
  const tills = tillsOf(site)
  // Odd ids go to weixin and even ones to alipay. Status 0 gets a reason for failing, 3 gets none.
  // The finish lies three days after the start: with ago 40 it is 37 days back.
  const made = (id: number, status: 0 | 3, ago: number): CashOut => ({
    id,
    out_num: '50.00',
    type: id % 2 ? 'weixin' : 'alipay',
    account: id % 2 ? 'lanting-wx' : '13800000002',
    status,
    fail_reason: status ? '' : '收款码无法识别',
    create_time_show: dateTime(Date.now() - ago * day),
    finish_time_show: dateTime(Date.now() - (ago - 3) * day),
  })
  const till = tills.get(uid) ?? { income: 128.5, out: [made(1002, 3, 40), made(1001, 0, 70)] }
  tills.set(uid, till)
  return till
}

/** Answers only members who sell for the site. */
const forSellers = (answer: (call: Call, uid: number) => unknown) => (call: Call) => {
  const { uid } = loggedIn(call)
  // A uid without an entry gives NaN here, which is not 1, so the member is turned away like one
  // whose mark is off.
  return Number(distributorsOf(call.site).get(uid)?.is_seller) === 1 ? answer(call, uid) : notSelling
}

/**
 * Just has_income follows the till; the other figures are fixed samples and do not move when money
 * is taken out.
 */
const incomeOf = (call: Call, uid: number) => ({
  total_income: '1286.40',
  has_income: yuan(tillOf(call, uid).income),
  month_income: '66.20',
  day_income: '8.80',
  last_month_arrive_income: '120.00',
  last_month_income: '131.50',
  back_day_order_num: 2,
  yesterday_income: '15.60',
  back_yesterday_order_num: 3,
})

/**
 * Remainders vary the rows: index 7 has no picture, order_num 2 and child_num 3.
 */
const teamMember = (index: number) => ({
  user_info: { avatar: index % 7 ? avatar(`邀请${index}`) : '', nickname: `新朋友${index}` },
  create_time_show: dateTime(Date.now() - index * day).slice(0, 10),
  order_num: index % 5,
  child_num: index % 4,
})

const states = ['待发货', '待收货', '已结算', '已失效', '处理中']
function promoted(call: Call) {
  const { status, keyword = '' } = call.fields
  const goods = goodsOf(call.site)
  const orders = Array.from({ length: 25 }, (_, index) => {
    const line = (place: number) => {
      // The remainder wraps round the goods, so a short list still fills three lines. With no
      // goods the index is NaN and the line has no name or image.
      const item = goods[(index + place) % goods.length]
      const { store_name, image } = item ? goodsRecord(item) : {}
      return { store_name, image, sku: place ? '' : '默认' }
    }
    // Orders at index 4 and 7 carry a title in place of goods lines. Of the rest, indexes
    // divisible by 6 get three lines and the others one.
    const is_zg = index === 4 ? 2 : index === 7 ? 3 : 0
    return {
      order_id: `P${20260 + index}`,
      create_time: dateTime(Date.now() - index * day),
      status_show: states[index % states.length] ?? '',
      is_zg,
      goods_title: is_zg ? '今日好运' : '',
      goods_info_list: is_zg ? [] : index % 6 ? [line(0)] : [line(0), line(1), line(2)],
      pay_money: yuan(30 + index * 7),
      back_to_my_money: yuan(3 + index * 0.7),
      end_time_show: dateTime(Date.now() + 7 * day).slice(0, 10),
    }
  })
  // A filter value can cover several states. Without a keyword, status 1 keeps 10 of the 25 orders
  // and 2 keeps 5. A value not listed here keeps them all, which is how 处理中 can be seen.
  const wanted: Record<string, string[] | undefined> = {
    1: ['待发货', '待收货'],
    2: ['已结算'],
    3: ['已失效'],
  }
  const kept = wanted[String(status)]
  // The keyword is searched in the order's JSON, so it matches ids, prices and times as well as
  // goods names.
  return orders.filter(
    order =>
      (!kept || kept.includes(order.status_show)) &&
      (!keyword || JSON.stringify(order).includes(String(keyword))),
  )
}

/** Takes income out; nobody has two requests at once. */
function cashOut(call: Call, uid: number) {
  const till = tillOf(call, uid)
  const amount = Number(call.fields.out_num)
  if (till.out.some(({ status }) => status === 1)) return ok('您还有未处理完的提现订单')
  // Written as a negation so that NaN, from a missing or unreadable amount, is refused too.
  if (!(amount >= 10)) return ok('提现金额最低10元')
  if (amount > till.income) return ok('可提现金额不足')
  // Taken off at request time, so the wallet call cannot spend it as well. In a fresh till with
  // 128.5, taking 50 leaves 78.5 and the request gets id 1003.
  till.income -= amount
  till.out.unshift({
    id: 1001 + till.out.length,
    out_num: yuan(amount),
    type: String(call.fields.type),
    account: String(call.fields.account),
    status: 1,
    fail_reason: '',
    create_time_show: dateTime(Date.now()),
    finish_time_show: '',
  })
  return ok('提现申请成功！')
}

/** For members who sell for the site, and for those who invite others. */
export const promotion: Paths = {
  'shareapi/index/sellerInfo': forSellers((call, uid) =>
    ok({
      ...incomeOf(call, uid),
      agent_tixian_config_day: 15,
      invite_code: { code: inviteCode(uid) },
    }),
  ),
  'shareapi/Index/sellerGoodsList': ({ site }) =>
    ok(
      goodsOf(site)
        .slice(0, 6)
        .map((item, index) => ({
          ...goodsRecord(item),
          show_seller: 1,
          seller_back: index ? yuan(item.price / 10) : 0,
        })),
    ),
  'shareapi/Index/sellerColumnGoodsList': () =>
    ok(courses.slice(0, 4).map(course => ({ ...courseRecord(course), show_seller: 1, seller_back: '5.00' }))),
  'shareapi/index/getAgreement': () =>
    ok({ agent_xieyi_config: '<p>分销商应当如实介绍商品，不得夸大宣传。佣金在订单完成后结算。</p>' }),
  'shareapi/Seller/incomeStatement': () =>
    ok({ agent_income_config: '<p>好友通过您的链接下单，订单完成后您获得佣金。</p>' }),
  'shareapi/Seller/myIncome': forSellers((call, uid) => ok(incomeOf(call, uid))),
  'shareapi/Seller/myGroup': forSellers(() =>
    ok({
      group_user_num: 30,
      level1_user_num: 30,
      level2_user_num: 0,
      leval1_user_list: Array.from({ length: 30 }, (_, index) => teamMember(index + 1)),
      level2_user_list: [],
    }),
  ),
  'shareapi/Money/index': forSellers((call, uid) =>
    ok({
      has_income: yuan(tillOf(call, uid).income),
      min_out: '10',
      max_out: '0',
      weixin: { account: 'lanting-wx', weixin_name: '管理员', image: photo('desk', 300, 300, 9) },
      alipay: { account: '13800000002', image: '管理员' },
      rules: '<p>每月15号起可提现上个自然月结算的收益。</p>',
    }),
  ),
  'shareapi/Money/canCashOut': forSellers((call, uid) =>
    ok(tillOf(call, uid).out.some(({ status }) => status === 1) ? '您还有未处理完的提现订单' : '可以提现'),
  ),
  'shareapi/Money/doCashOut': forSellers(cashOut),
  'shareapi/Money/cashOutList': forSellers((call, uid) => {
    const out_list = tillOf(call, uid).out
    // Failed and waiting requests do not count as paid. out_num is text, so it becomes a number
    // before adding; a fresh till gives 50.
    const paid = out_list.filter(({ status }) => status === 3)
    return ok({ out_income: yuan(paid.reduce((sum, { out_num }) => sum + Number(out_num), 0)), out_list })
  }),
  'payapi/index/withdraw_to_wallet': forSellers((call, uid) => {
    const till = tillOf(call, uid)
    const amount = Number(call.fields.amount)
    // Unlike a cash-out this has no minimum of 10 and ignores a waiting request, but the amount
    // must be above zero and within the income.
    if (!(amount > 0) || amount > till.income) return ok({ status: false, info: '可提现金额不足' })
    till.income -= amount
    addEntry(call.site, loggedIn(call), { yuan: amount }, { info: '推广收益转入', bill: 2 })
    return ok({ status: 1, info: '已转入钱包余额' })
  }),
  'shareapi/order/index': forSellers(call => ok(pageOf(promoted(call), call.fields))),
  'shareapi/index/shareHaiBao': () =>
    ok({
      haiBaoList: (['lake', 'city', 'mountains'] as const).map((subject, index) => ({
        url: photo(subject, 1100, 1760, index + 5),
      })),
    }),

  'vyapi/user/invite_message': call => {
    const { length: count } = invitedBy(call.site, loggedIn(call))
    const invite_reward = `<p>每邀请一位好友注册，获得 ${forInvitation} 积分。</p>`
    return ok({ count, score: count * forInvitation, invite_reward })
  },
  'vyapi/common/invite_reward': () =>
    ok([
      { reward_type: 'score', template: '快门不等人 邀请了 3 位好友，获得 60 积分' },
      { reward_type: '', template: '没有奖励' },
      { reward_type: 'score', template: '老周爱爬山 邀请了 1 位好友，获得 20 积分' },
    ]),
  /** The address of this call was chosen here. */
  'vyapi/common/invite_record': call => {
    const invited = invitedBy(call.site, loggedIn(call)).map(({ friend, time }) => {
      const { uid, nickname, avatar } = summaryOf(call, friend)
      return { uid, nickname, avatar, create_time: dateTime(time).slice(0, 10) }
    })
    return ok({ count: invited.length, data: pageOf(invited, call.fields) })
  },
}
