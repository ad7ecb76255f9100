/*
 * Sells memberships, lists their rights and redeems cards for points. A purchase takes two calls:
 * `confirm_order` hands out a key for one plan, and `order` makes the order only if the
 * confirmation in the call names that same plan. The membership itself is prolonged in the order's
 * `settle` callback, not when the order is made. Cards are kept per site, and the `used` mark on a
 * card serves both to refuse a second use and to list a member's redemptions.
 */
import { belongingsOf, prolongMembership } from '../members/belongings'
import { type Call, loggedIn, ok, pageOf, type Paths, refuseInWords } from '../call'
import { confirm, confirmation, makeOrder, orders } from '../shop/cashier'
import { goodsOf } from '../shop/goods'
import { addEntry } from '../shop/money'
import { icon } from '../pictures'
import { courseRecord, courses } from '../seed/courses'
import { goodsRecord } from '../seed/goods'
import { perSite } from '../site'
import { dateTime } from '../time'

/** A membership without `days` never ends. */
const plans = [
  { id: 1, name: '年度会员', price: 98, days: 365, before: 198, recommended: 1 },
  { id: 2, name: '季度会员', price: 30, days: 90 },
  { id: 3, name: '', price: 1288 },
  { id: 4, name: '体验会员', price: 1, days: 7, isOver: true },
  { id: 5, name: '月度会员', price: 12, days: 30, recommended: 2 },
]

/**
 * `more` is spread last, so it overrides the defaults: right 6 ends with a `jump` of 0 instead of
 * 2, while right 1 keeps 2 and an empty `url`. The right with id 3 gets `sort` 0, and the others
 * sort by their id.
 */
const right = (
  id: number,
  [alias, summary, picture]: [string, string, string],
  more: { jump?: number; url?: string } = {},
) => ({
  id,
  alias,
  summary,
  logo: icon(`fluent--${picture}-24-filled.png`),
  sort: id === 3 ? 0 : id,
  jump: 2,
  url: '',
  content: `<h2>${alias}</h2><p>${summary}。会员有效期内每天都可以使用，到期后自动停止。</p>`,
  ...more,
})
const rights = [
  right(1, ['会员价', '商城购物更省', 'tag']),
  right(2, ['专享课程', '会员专享', 'class']),
  right(3, ['身份标识', '昵称旁的徽章', 'premium']),
  right(4, ['生日礼', '当月领取', 'gift'], { jump: 1, url: '领券||/packageB/coupon-page/coupon' }),
  right(5, ['专属客服', '优先回复', 'headset'], { jump: 1, url: '客服||/packageA/set/contact' }),
  right(6, ['活动优先', '先人一步', 'calendar-ltr'], { jump: 0 }),
  right(7, ['积分加倍', '签到双倍', 'sparkle']),
  right(8, ['免运费', '商城全场', 'vehicle-truck-profile']),
]

function order(call: Call) {
  const confirmed = confirmation(call)
  const plan = plans.find(({ id }) => id === Number(call.fields.item_id))
  // The text must equal the one given to `confirm` in `confirm_order`. A key made for plan 2 holds
  // "membership 2", so it can't be used to order plan 5.
  if (!plan || confirmed?.what !== `membership ${plan.id}`) return refuseInWords('订单已失效，请重新购买')
  // Title and price come from the plan, not from the call, so the caller can't set them. The plan
  // with an empty name gets a title here.
  const { id } = makeOrder(call, {
    kind: 'membership',
    key: confirmed.key,
    title: plan.name || '永久会员',
    prices: [{ yuan: plan.price }],
    // `days` is undefined for the plan without an end and is handed on like that. The belongings
    // are looked up for the buyer that the callback is given.
    settle: buyer => prolongMembership(belongingsOf(call.site, buyer), plan.days),
  })
  return ok({ order_id: id })
}

/** The cards by their codes. Each can be used once. */
const cards = perSite(
  () =>
    new Map<string, { name: string; goods: string; points: number; used?: { uid: number; time: number } }>([
      ['AB12CD', { name: '新年卡', goods: '200 积分', points: 200 }],
      ['LT2026', { name: '社区周年纪念卡', goods: '500 积分', points: 500 }],
      ['USED01', { name: '体验卡', goods: '50 积分', points: 50, used: { uid: 1, time: Date.now() - 9e8 } }],
    ]),
)

function redeem(call: Call) {
  const member = loggedIn(call)
  // Codes are stored in capitals, so the input is raised first: "ab12cd" finds the card AB12CD.
  const card = cards(call.site).get(String(call.fields.secret_key_num).toUpperCase())
  if (!card) return refuseInWords('卡号不存在，请检查后重试')
  if (card.used) return refuseInWords('该卡已被使用')
  // Changes the card in the site's own map, so the next try with this code is refused. The uid and
  // time are what the record of conversions shows later.
  card.used = { uid: member.uid, time: Date.now() }
  // The member is credited with `points`, while `goods` is only the wording for the answer. The
  // two have to be kept in step when a card is added.
  addEntry(call.site, member, { score1: card.points }, { info: `兑换${card.name}` })
  return ok(`兑换成功，获得${card.goods}`)
}

/** Memberships, and cards that are worth something. */
export const memberships: Paths = {
  'vyapi/membership/get_membership_item': () =>
    ok(
      plans.map(({ id, name, price, days, before, recommended, isOver }) => ({
        id,
        name,
        finite: days ? 1 : 0,
        status: isOver ? 0 : 1,
        selling_price: price.toFixed(2),
        selling_price_ios: price.toFixed(2),
        origin_price: (before ?? price).toFixed(2),
        is_show_origin: before ? 1 : 0,
        is_recommend: recommended ?? 0,
        apple_iap_id: `membership.${id}`,
      })),
    ),
  'vyapi/membership/get_membership_right': () => ok(rights),
  'vyapi/membership/get_membership_agreement': () =>
    ok({ name: '《会员服务协议》', content: '<p>会员自购买之日起生效，到期后权益停止。</p>' }),
  'vyapi/membership/get_membership_history': call => {
    const { uid } = loggedIn(call)
    // Orders of other kinds and other members are dropped here, and those not yet paid in the next
    // step, where an empty array leaves no entry.
    const bought = orders(call.site).filter(order => order.uid === uid && order.kind === 'membership')
    return ok(
      bought.flatMap(({ id, title, paid }) =>
        paid
          ? [
              {
                id,
                item_name: title,
                price: paid.sums.yuan,
                create_time_format: dateTime(paid.time),
                get_way: 0,
              },
            ]
          : [],
      ),
    )
  },
  'vyapi/membership/confirm_order': call => {
    loggedIn(call)
    const plan = plans.find(({ id }) => id === Number(call.fields.item_id))
    // A plan that is over is still listed, with status 0, but is stopped here and so gets no key
    // to order with.
    if (!plan || plan.isOver) return refuseInWords('该套餐已下架')
    const item_info = { id: plan.id, selling_price: plan.price.toFixed(2) }
    // The form of this text is shared with `order`, so both must change together or no order would
    // go through.
    return ok({ item_info, order_key: confirm(call, `membership ${plan.id}`) })
  },
  'vyapi/membership/create_order': order,
  'ebapi/public_api/get_member_product': ({ site }) =>
    ok(
      goodsOf(site)
        .map(goodsRecord)
        .filter(({ is_member_goods }) => Number(is_member_goods) === 1),
    ),
  'columnapi/column_api/get_member_column': () =>
    ok(courses.map(courseRecord).filter(({ is_member_goods }) => Number(is_member_goods) === 1)),

  'vyapi/com/conversion_secret_key': redeem,
  'vyapi/com/conversion_secret_key_record': call => {
    const { uid } = loggedIn(call)
    // Spreading the map gives pairs of code and card. For an unused card `used?.uid` is undefined
    // and matches no member, so it yields nothing. The entries keep the order of the map, not that
    // of redemption.
    const used = [...cards(call.site)].flatMap(([secret_key_number, { name, goods, used }]) =>
      used?.uid === uid
        ? [
            {
              conversion_goods_name: goods,
              secret_key_name: name,
              secret_key_number,
              conversion_time: dateTime(used.time),
            },
          ]
        : [],
    )
    // Paging comes after the choice of the member's own cards, so pages aren't thinned out by
    // those of others.
    return ok(pageOf(used, call.fields))
  },
}
