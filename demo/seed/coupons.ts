import { dateTime } from '../time'

const day = 86_400_000
const date = (days: number) =>
  dateTime(Date.now() + days * day)
    .slice(0, 10)
    .replaceAll('-', '/')

/** A coupon of the mall or the school. */
export interface Coupon {
  id: number
  shop: 'mall' | 'school'
  title: string
  /** Yuan off, for orders from `from` yuan on. */
  worth: number
  from: number
  /** Days from today. */
  valid: [from: number, to: number]
  /** The text of the button for members who have taken it. */
  taken?: string
  /** There are none left. */
  isGone?: true
  /** No longer offered, but members may still have it. */
  isOld?: true
}

type Row = [title: string, worth: number, from: number, more?: Partial<Coupon>]

const ofMall: Row[] = [
  ['新人见面礼', 10, 1, { taken: '下单时可用' }],
  ['满十减十', 10, 10],
  ['搬家大礼包', 1200, 1500],
  ['周年庆，手慢无', 88, 100, { isGone: true }],
  ['厨房好物节', 30, 199],
  ['去年的年货券', 20, 100, { valid: [-400, -330], isOld: true }],
]
const ofSchool: Row[] = [
  ['开学见面礼', 5, 1, { taken: '下单时可用' }],
  ['专栏满减', 20, 99],
  ['全年学习包', 1200, 1500],
  ['名师直播，手慢无', 30, 50, { isGone: true }],
  ['单品满减', 3, 15],
  ['去年的暑期券', 10, 30, { valid: [-300, -240], isOld: true }],
]
/** More coupons, so that the centre has several pages. */
const daily: Row[] = Array.from({ length: 48 }, (_, index) => [
  `每日一券 第${index + 1}号`,
  1 + (index % 9),
  20 + (index % 7) * 15,
])

const coupon =
  (shop: Coupon['shop'], first: number) =>
  ([title, worth, from, more]: Row, index: number): Coupon => ({
    id: first + index,
    shop,
    title,
    worth,
    from,
    valid: [-3, 27],
    ...more,
  })

export const coupons = [
  ...[...ofMall, ...daily].map(coupon('mall', 1)),
  ...[...ofSchool, ...daily].map(coupon('school', 101)),
]

export const validity = ({ valid: [from, to] }: Coupon) => ({ add_time: date(from), end_time: date(to) })
