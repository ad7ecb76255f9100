/*
 * Runs the wallet: bills, the payment password, withdrawals and buying tokens. Balances change
 * through entries, each with signed sums, and bills are those entries filtered and reshaped. A
 * withdrawal first moves money from `yuan` to `frozen`, and a later step takes it out of `frozen`
 * and tells the member. Buying tokens only makes an order, which carries the function that credits
 * them.
 */
import { type Call, loggedIn, ok, pageOf, type Paths, refuse, refuseAsOk } from '../call'
import { makeOrder } from '../shop/cashier'
import { decipher } from '../cipher'
import { balanceOf, addEntry, entriesOf, type Entry, paymentPasswords } from '../shop/money'
import { tell } from '../members/notices'
import type { Member } from '../seed'
import type { Site } from '../site'
import { dateTime, seconds, soon } from '../time'
import { wrongCode } from './login'

/**
 * The last plan has no iOS price or project id.
 */
const plans = [
  { id: 1, token_num: 60, money: '6.00', money_ios: '6.00', project_id: 'tokens.60' },
  { id: 2, token_num: 300, money: '30.00', money_ios: '30.00', project_id: 'tokens.300' },
  { id: 3, token_num: 680, money: '68.00', money_ios: '68.00', project_id: 'tokens.680' },
  { id: 4, token_num: 1280, money: '128.00', money_ios: '', project_id: '' },
]

/**
 * Positive for money coming in, negative for money going out; yuan come before tokens. An entry
 * that only touches `frozen` gives 0 and so stays out of the bills.
 */
const moved = ({ sums }: Entry) => sums.yuan || sums.tokens || 0

/** The bills of the wallet, for money and tokens. */
function bills(call: Call) {
  // Type and status narrow the list only when sent. The text "0" is truthy, so it does select
  // withdrawals with status 0.
  const { time, order_type, status } = call.fields
  // Pads a month of one digit to match the stored form: "2026-3" becomes "2026-03", while
  // "2026-12" stays, since two characters follow its dash.
  const month = String(time).replace(/-(?=.$)/, '-0')
  return entriesOf(call.site, loggedIn(call)).filter(
    entry =>
      entry.bill !== undefined &&
      moved(entry) &&
      dateTime(entry.time).startsWith(month) &&
      (!order_type || entry.bill === Number(order_type)) &&
      (!status || entry.withdrawal?.status === Number(status)),
  )
}

/**
 * The amount loses its sign and `amount_type` carries the direction: -12.5 becomes "12.50" with 0.
 */
const record = (entry: Entry) => ({
  unique: String(entry.id),
  order_type: entry.bill,
  // The amount doesn't say what it is in.
  info: entry.sums.yuan ? entry.info : `${entry.info}（兰币）`,
  amount: Math.abs(moved(entry)).toFixed(2),
  amount_type: moved(entry) > 0 ? 1 : 0,
  pay_time: dateTime(entry.time),
  create_time: dateTime(entry.time),
})

function withdraw(call: Call) {
  const member = loggedIn(call)
  const { type, account, name, amount, password } = call.fields
  if (decipher(password) !== paymentPasswords(call.site).get(member.uid)) return refuseAsOk('支付密码错误')
  const sum = Number(amount)
  // Either an account or a name is enough.
  if (!account && !name) return refuseAsOk('请填写收款账号')
  // `!(sum > 0)` also catches NaN, which `sum <= 0` would let through, so a text that isn't a
  // number is refused along with zero and negative sums.
  if (!(sum > 0) || sum > balanceOf(call.site, member, 'yuan')) return refuseAsOk('可提现金额不足')
  const steps = [{ info: '提交申请', time: Date.now() }]
  // Withdrawing 50 books -50 in `yuan` and +50 in `frozen`, so the same money can't be asked for
  // again while the payout is pending.
  addEntry(
    call.site,
    member,
    { yuan: -sum, frozen: sum },
    {
      info: type === 'wechat' ? '提现到微信' : '提现到支付宝',
      bill: 5,
      method: 'yue',
      withdrawal: { status: 0, steps },
    },
  )
  // Expects the newest entry first: in any other order `payOut` would complete a different entry.
  const [entry] = entriesOf(call.site, member)
  if (entry) soon(() => payOut(call.site, member, entry, sum))
  return ok({ status: 1, info: '提现申请已提交' })
}

function payOut(site: Site, member: Member, { id, info, withdrawal }: Entry, sum: number) {
  if (!withdrawal) return
  // Changes the entry in place, so the bill shows the new status only because this is the stored
  // object and not a copy.
  withdrawal.status = 1
  // The inner `info` hides the entry's own for this loop only; the notice below uses the entry's
  // again.
  for (const info of ['审核通过', '已打款']) withdrawal.steps.push({ info, time: Date.now() })
  // Takes out what `withdraw` had frozen: 50 in, 50 out. It has no `bill`, so the list keeps
  // showing one line for each withdrawal.
  addEntry(site, member, { frozen: -sum }, { info: '已打款' })
  tell(site, member.uid, {
    title: '提现已到账',
    content: `${info} ${sum} 元。`,
    route: 'withdrawal',
    link_id: id,
  })
}

/** The wallet's own pages: bills, the payment password, ways in and out. */
export const wallet: Paths = {
  'payapi/index/get_order_list': call => ok(pageOf(bills(call), call.fields, 20).map(record)),
  'payapi/index/get_order_detail': call => {
    // Searches only the caller's own entries, so another member's id isn't found.
    const entry = entriesOf(call.site, loggedIn(call)).find(({ id }) => id === Number(call.fields.order_id))
    if (!entry) return refuse('账单不存在')
    const { withdrawal } = entry
    // The times after `record` replace its formatted texts with seconds. An entry without an order
    // gets a number made from its id: 42 becomes "LT0000000042".
    return ok({
      ...record(entry),
      pay_time: seconds(entry.time),
      create_time: seconds(entry.time),
      pay_type: entry.method ?? '',
      order_id: entry.order ?? `LT${String(entry.id).padStart(10, '0')}`,
      call_back_order_id: entry.method === 'alipay' ? `2026${entry.id}` : '',
      ...(withdrawal && {
        status: withdrawal.status,
        order_change: withdrawal.steps.map(({ info, time, remark }) => ({
          info,
          create_time: seconds(time),
          desc: remark ?? '',
        })),
      }),
    })
  },

  'payapi/index/set_password': call => {
    const [first, second] = [decipher(call.fields.password1), decipher(call.fields.password2)]
    // Testing the first for six digits is enough, as the second has to equal it. Both failures
    // give the same message.
    if (!/^\d{6}$/.test(first) || first !== second) return refuseAsOk('两次密码不相同')
    paymentPasswords(call.site).set(loggedIn(call).uid, first)
    return ok({ status: 1, info: '支付密码设置成功' })
  },
  'payapi/index/check_password': call =>
    decipher(call.fields.password) === paymentPasswords(call.site).get(loggedIn(call).uid)
      ? ok({ status: 1, info: '验证成功' })
      : refuseAsOk('支付密码错误'),
  'payapi/index/forget_password': call => {
    const { uid } = loggedIn(call)
    // With no account found the phone is an empty text, and the code is checked against that.
    const { phone = '' } = call.site.accounts.find(account => account.uid === uid) ?? {}
    const password = decipher(call.fields.password)
    if (!call.site.codes.fits(phone, String(call.fields.verify)))
      return refuseAsOk(wrongCode(call.site, phone).data.info)
    // The new password is stored only after the code and this form check have passed.
    if (!/^\d{6}$/.test(password)) return refuseAsOk('密码必须是六位数')
    paymentPasswords(call.site).set(uid, password)
    return ok({ status: 1, info: '支付密码已重置' })
  },
  'payapi/index/withdraw': withdraw,

  'payapi/index/get_recharge_meal': ({ site, member }) => {
    // Visitors may look at the plans too and see a balance of 0.
    const tokens = member ? balanceOf(site, member, 'tokens') : 0
    return ok({
      money: [{ token_ios: tokens, token_other: tokens }],
      recharge_remark: {
        name: '充值说明',
        content: '<p>兰币可用于悬赏提问、围观回答和付费内容，充值后不可提现。</p>',
      },
      meal: plans,
    })
  },
  'payapi/index/recharge_token': call => {
    // The call only names a plan; price and number of tokens come from the list, not from the
    // sender.
    const plan = plans.find(({ id }) => id === Number(call.fields.id))
    if (!plan) return refuseAsOk('充值套餐已下架')
    const title = `充值 ${plan.token_num} 兰币`
    const { id } = makeOrder(call, {
      kind: 'tokens',
      title,
      prices: [{ yuan: Number(plan.money) }],
      // Tokens are credited when the order calls this, not when it is made, and they go to the
      // buyer it passes in.
      settle: buyer => addEntry(call.site, buyer, { tokens: plan.token_num }, { info: title }),
    })
    return ok({ status: 1, order_id: id })
  },
}
