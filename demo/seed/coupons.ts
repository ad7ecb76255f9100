import { dateTime } from '../time'

const day = 86_400_000
const date = (days: number) =>
  dateTime(Date.now() + days * day)
    .slice(0, 10)
    .replaceAll('-', '/')

/** What the mall hands out. */
export interface Coupon {
  id: number
  title: string
  /** Yuan off, for orders from `from` yuan on. */
  worth: number
  from: number
  /** Nobody gets another one. */
  isGone?: true
}

export const coupons: Coupon[] = [
  { id: 1, title: '新人见面礼', worth: 10, from: 0 },
  { id: 2, title: '厨房好物节', worth: 30, from: 199 },
  { id: 3, title: '搬家大礼包', worth: 1200, from: 12_000 },
  { id: 4, title: '周年庆，手慢无', worth: 88, from: 100, isGone: true },
]

export const validity = { add_time: date(-3), end_time: date(27) }
