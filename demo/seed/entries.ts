/*
 * Makes up a member's history of money and points so that it adds up to fixed holdings. Lines of
 * sums and reasons are repeated as often as needed and spread over a period. Only the ordinary
 * member gets such entries; the others have just an opening. The opening is worked out backwards,
 * from today's holdings less all that came later, so lines can be changed without upsetting the
 * balance.
 */
import type { Entry, Why } from '../shop/money'
import { type Currency, type Sums, total } from '../sums'
import { knownMembers } from './known'
import type { Member } from './members'

const hour = 3_600_000
const day = 24 * hour

/**
 * An entry without its time, which `at` adds, and its id, which `seedEntries` gives last.
 */
type Line = [sums: Sums, why: Why]

/** The entries of a withdrawal in yuan. When it is refused, the money comes back. */
function withdrawal(amount: number, status: 0 | 1 | 2 | -1, remark?: string): Line[] {
  const at = Date.now() - 3 * day
  // The numbers don't follow the order of events: 2 is approved, 1 is paid out.
  const words = { 0: '审核中', 2: '审核通过', 1: '已打款', '-1': '审核不通过' }
  // Status 0 is falsy, so a withdrawal in review has only its first step.
  const steps = [
    { info: '提交申请', time: at },
    ...(status ? [{ info: words[status], time: at + 5 * hour, remark }] : []),
  ]
  const why: Why = { info: '提现到微信', bill: 5, method: 'yue', withdrawal: { status, steps } }
  // Refusing 30 yuan gives +30 and -30 frozen, which cancels the first line. Paying out only
  // clears the frozen part. With 0 or 2 there is no second line and the amount stays frozen.
  const settled = status === -1 ? { yuan: amount, frozen: -amount } : status === 1 && { frozen: -amount }
  return [
    [{ yuan: -amount, frozen: amount }, why],
    ...(settled ? [[settled, { info: words[status] }] satisfies Line] : []),
  ]
}

/** Bills of every kind, for a part of a month. */
const spending: Line[] = [
  [{ yuan: -3 }, { info: '购买付费帖子', bill: 30, method: 'yue' }],
  [{ yuan: -5 }, { info: '打赏作者 快门不等人', bill: 11, method: 'weixin_app' }],
  [{ yuan: 8.8 }, { info: '收到 老周爱爬山 的打赏', bill: 13 }],
  [{ yuan: -89 }, { info: '手冲咖啡壶', bill: 3, method: 'alipay' }],
  [{ yuan: 25 }, { info: '棉麻隔热手套 退款', bill: 6, method: 'yue' }],
  [{ yuan: -9.9 }, { info: '报名 手机摄影入门', bill: 8, method: 'yue' }],
  [{ tokens: -10 }, { info: '悬赏提问', bill: 26, method: 'virtual' }],
  [{ tokens: 10 }, { info: '悬赏退回', bill: 23 }],
  [{ tokens: -2 }, { info: '围观回答', bill: 24, method: 'virtual' }],
  [{ tokens: 1.5 }, { info: '回答被围观', bill: 25 }],
  [{ yuan: -199 }, { info: '加入版块 摄影课私享', bill: 1, method: 'weixin_app' }],
  [{ yuan: 12 }, { info: '专栏收入', bill: 2 }],
  [{ yuan: -30 }, { info: '充值 300 兰币', bill: 9, method: 'alipay' }],
]
const rare: Line[] = [
  [{ yuan: -98 }, { info: '开通年度会员', bill: 7, method: 'weixin_app' }],
  ...withdrawal(20, 0),
  ...withdrawal(15, 2),
  ...withdrawal(30, -1, '收款码无法识别，请重新上传'),
  ...withdrawal(10, 1),
  [
    { yuan: -50, frozen: 50 },
    { info: '提现到支付宝', bill: 5, method: 'yue', withdrawal: { status: 0, steps: [] } },
  ],
]

const deeds: Line[] = [
  [{ score1: 8, exp: 10 }, { info: '签到' }],
  [{ score1: 6 }, { info: '点赞' }],
  [{ score1: -6 }, { info: '点赞', undone: true }],
  [{ exp: 20 }, { info: '参与讨论' }],
  [{ score1: 5, score2: 1, exp: 10 }, { info: '签到' }],
  [{ score1: -50 }, { info: '查看付费图片' }],
  [{ score1: 3 }, { info: '加入版块' }],
  [{ score1: -3 }, { info: '加入版块', undone: true }],
  [{ score1: -120 }, { info: '积分商城购买物品' }],
]

/**
 * Starts again when the lines run out: 19 out of 13 gives all of them and then the first six.
 */
const taken = (lines: Line[], count: number) =>
  Array.from({ length: count }, (_, index) => lines[index % lines.length]).flatMap(line =>
    line ? [line] : [],
  )

/**
 * Spaces the lines evenly and strictly between the two ends: 19 lines divide the time into 20
 * parts.
 */
const at = (lines: Line[], from: number, to: number): Omit<Entry, 'id'>[] =>
  lines.map(([sums, why], index) => ({
    sums,
    ...why,
    time: from + ((to - from) * (index + 1)) / (lines.length + 1),
  }))

/** Months begin at midnight in China. */
function monthStart(ago: number) {
  // With the clock moved eight hours ahead, the UTC getters read the date in China.
  const now = new Date(Date.now() + 8 * hour)
  // `Date.UTC` accepts month -1, so last month in January is December of the year before.
  return Date.UTC(now.getUTCFullYear(), now.getUTCMonth() - ago) - 8 * hour
}

/** 45 bills this month, of every kind, and 20 last month; 45 times points have come or gone. */
function ordinary(): Omit<Entry, 'id'>[] {
  const [lastMonth, thisMonth] = [monthStart(1), monthStart(0)]
  // Six: the second line of a withdrawal has no `bill`. That leaves 39 for `spending`, three full
  // rounds.
  const bills = rare.filter(([, { bill }]) => bill).length
  // 19 and 44 are each one short, because the two opening entries, dated to the start of last
  // month, complete the counts.
  return [
    ...at(taken(spending, 19), lastMonth, thisMonth),
    ...at([...rare, ...taken(spending, 45 - bills)], thisMonth, Date.now()),
    ...at(taken(deeds, 44), thisMonth - 9 * day, Date.now()),
  ]
}

/** The entries from before the first day, the newest first. Their sum is what a member has. */
export function seedEntries({ uid, level, joined }: Member, firstDay: number): Entry[] {
  const isNew = level < 2
  const today: Sums = {
    yuan: isNew ? 0 : 100,
    tokens: isNew ? 0 : uid === knownMembers.forumAdmin ? 5.5 : 30,
    exp: level * 320 + (uid % 9) * 30,
    score1: isNew ? 0 : 1000,
    score2: isNew ? 0 : 35,
    ...(uid === knownMembers.admin && { score3: 1280, score4: 12 }),
  }
  const since = uid === knownMembers.member ? ordinary() : []
  const start = since.length ? monthStart(1) : firstDay - joined * day
  // If the later entries come to -2 tokens and 30 are held today, the opening is 32. Frozen money
  // isn't evened out, so what open withdrawals hold stays frozen.
  const began = (...currencies: Currency[]): Sums =>
    Object.fromEntries(
      currencies.map(currency => [currency, (today[currency] ?? 0) - total(since, currency)]),
    )
  const opening: Omit<Entry, 'id'>[] = [
    { sums: began('yuan', 'tokens'), info: '钱包充值', bill: 4, time: start },
    {
      sums: began('exp', 'score1', 'score2', 'score3', 'score4'),
      info: isNew ? '欢迎加入' : '历年积累',
      time: start,
    },
  ]
  // Ids must be given while the oldest comes first, so that they rise with time; only then is the
  // list turned round.
  return [...(isNew ? opening.slice(1) : opening), ...since]
    .sort((one, other) => one.time - other.time)
    .map((entry, index) => ({ id: index + 1, ...entry }))
    .reverse()
}
