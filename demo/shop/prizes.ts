/*
 * Seed data for two games: boxes that hold random prizes, and draws that members enter with
 * numbers. `prize` and `course` build the prizes that the boxes share, and `boxOrders` takes its
 * winnings from the same list. Boxes and their categories are constants common to all sites.
 * Orders, draws and claims go through `perSite`, so each site gets its own copy on first use, with
 * times counted back from that moment.
 */
import type { BoxRecord, PrizeOrder, PrizeRecord } from '@/api/boxes'
import { photo, type Subject } from '../pictures'
import { perSite } from '../site'
import { dateTime } from '../time'

const day = 86_400_000

/**
 * `more` is spread last, so that `course` can replace the type and clear the text about delivery.
 */
const prize = (
  title: string,
  subject: Subject,
  price: number,
  more: Partial<PrizeRecord> = {},
): PrizeRecord => ({
  title,
  logo: photo(subject, 600, 600, 2),
  price: price.toFixed(2),
  type: 0,
  content: `${title}，全新未拆。\r\n中奖后填写收货地址，三天内寄出。\r\n图片仅供参考，以实物为准。`,
  ...more,
})
const course = (title: string, subject: Subject, price: number) =>
  prize(title, subject, price, { type: 1, content: '' })

/**
 * The order matters: `boxOrders` picks the first two as goods and the third as the course.
 */
const boxPrizes = [
  prize('手冲咖啡壶', 'kettle', 89),
  prize('旅行双肩包', 'backpack', 259),
  course('任选一门付费课程', 'books', 99),
  prize('手账本与贴纸', 'notebook', 39.9),
  prize('露营灯', 'lamp', 79),
  prize('羊毛毯', 'blanket', 129),
  prize('保温杯', 'flask', 88),
]

export const boxCategories = [
  { id: 1, title: '好物' },
  { id: 2, title: '学习' },
  { id: 3, title: '限定' },
]

const names = ['周末好物盒', '书桌惊喜盒', '山野出行盒', '一日三餐盒', '雨天在家盒']
/** The first has seven prizes of both kinds, the second courses alone, the third nothing at all. */
export const boxes: (BoxRecord & Required<Pick<BoxRecord, 'goods'>> & { category: number })[] = Array.from(
  { length: 22 },
  (_, index) => {
    const id = index + 1
    if (id === 2)
      return {
        id,
        title: '学习盒',
        price: '9.90',
        sale_back: '0.00',
        goods: [course('任选一门付费课程', 'books', 99)],
        category: 2,
      }
    // This box has neither a title nor `sale_back`, so whatever reads boxes must cope without
    // them.
    if (id === 3) return { id, price: '1.00', goods: [], category: 1 }
    // Later boxes start at another place in the list and wrap around, to differ from each other.
    // Box 4 starts at index 4, takes the last three prizes and then the first one.
    const goods =
      id === 1 ? boxPrizes : [...boxPrizes.slice(id % 5), ...boxPrizes.slice(0, id % 5)].slice(0, 4)
    // The five names repeat, with a number from the second round on: index 5 gets the first name
    // and " 2", index 21 the second name and " 5".
    const title = `${names[index % names.length] ?? ''}${index < 5 ? '' : ` ${Math.floor(index / 5) + 1}`}`
    return {
      id,
      title,
      price: id === 1 ? '29.90' : '19.90',
      sale_back: id === 1 ? '3.00' : '0.00',
      goods,
      category: 1,
    }
  },
)

export interface OwnPrize extends PrizeOrder {
  uid: number
  /** The draw that it belongs to. */
  draw?: number
}

const address = {
  user_name: '林小鹿',
  user_phone: '13800000001',
  user_address: '浙江省 杭州市 西湖区 湖东路18号',
}
const parcel = {
  delivery_type: 'express',
  delivery_name: '顺丰速运',
  delivery_id: 'SF1390025719',
  ShipperCode: 'SF',
  order_sn: 'SF1390025719',
}

/** The prizes of the ordinary member: first one in each state, then some that were claimed long ago. */
export const boxOrders = perSite((): OwnPrize[] =>
  Array.from({ length: 25 }, (_, index) => {
    // One state for each of the first seven orders. The other eighteen fall back to 1.
    const states = [4, 3, 2, 2, 1, 4, 1]
    const order_status = states[index] ?? 1
    // These two places match states 4 and 1 above, so there is one course still unclaimed and one
    // finished.
    const isCourse = index === 5 || index === 6
    const won = isCourse ? boxPrizes[2] : boxPrizes[index % 2 ? 1 : 0]
    // Half a day is added so that even the first order lies in the past. They are a day apart, the
    // newest first.
    const time = Date.now() - (index + 0.5) * day
    // Courses are never sent, and goods only below state 3. Sent goods start as picked up in
    // person; `parcel` then overwrites that with a courier, except for index 3, which stays a
    // pickup.
    const isSent = order_status < 3 && !isCourse
    return {
      uid: 1,
      order_id: String(index + 1),
      order_status,
      goods_type: isCourse ? 1 : 0,
      goods_info: won,
      price: '29.90',
      pay_type: '余额支付',
      create_time_show: dateTime(time),
      check_time_show: order_status < 4 ? dateTime(time + 600_000) : '',
      delivery_time_show: isSent ? dateTime(time + day / 2) : '',
      delivery_type: isSent ? '上门自提' : '',
      ...(order_status < 4 && !isCourse && address),
      ...(isSent && index !== 3 && parcel),
    }
  }),
)

/**
 * The entries so far are `others` plus the length of `entries`, to be compared with `need`: draw 2
 * has 49 of 50, while the two decided ones are full, with 59 + 1 and 79 + 1.
 */
export interface Draw {
  id: number
  title: string
  subject: Subject
  price: number
  score: number
  need: number
  /** The number of other members' entries. */
  others: number
  entries: { uid: number; num: number; time: number }[]
  /**
   * In milliseconds. Draws without it have no time limit.
   */
  ends?: number
  /**
   * The number need not be among `entries`: in the lost draw it belongs to one of the others.
   */
  winner?: { uid: number; num: number }
}

/**
 * `entry(1, 17, 30)` is number 10,000,017 of member 1, taken thirty hours ago. Winners carry the
 * full number, so it must be written out with the ten million.
 */
const entry = (uid: number, num: number, ago: number) => ({
  uid,
  num: 10_000_000 + num,
  time: Date.now() - ago * 3_600_000,
})

/** Draws: open with two numbers of the ordinary member; one entry short; past its end; without an end; won; lost. */
export const draws = perSite((): Draw[] => [
  {
    id: 1,
    title: '全自动咖啡机',
    subject: 'coffee',
    price: 1299,
    score: 10,
    need: 200,
    others: 84,
    entries: [entry(1, 17, 30), entry(1, 52, 4)],
    ends: Date.now() + 3 * day,
  },
  { id: 2, title: '复古台灯', subject: 'lamp', price: 199, score: 5, need: 50, others: 49, entries: [] },
  {
    id: 3,
    title: '徒步登山杖一对',
    subject: 'poles',
    price: 239,
    score: 5,
    need: 100,
    others: 61,
    entries: [],
    ends: Date.now() - day,
  },
  { id: 4, title: '羊毛毯', subject: 'blanket', price: 129, score: 8, need: 100, others: 30, entries: [] },
  {
    id: 5,
    title: '旅行双肩包',
    subject: 'backpack',
    price: 259,
    score: 10,
    need: 60,
    others: 59,
    entries: [entry(1, 9, 200)],
    winner: { uid: 1, num: 10_000_009 },
  },
  {
    id: 6,
    title: '手冲壶套装',
    subject: 'kettle',
    price: 268,
    score: 10,
    need: 80,
    others: 79,
    entries: [entry(1, 33, 300)],
    winner: { uid: 12, num: 10_000_058 },
  },
])

/** The prizes from draws that the member has claimed, by the draw's id. */
export const drawClaims = perSite(() => new Map<number, Partial<PrizeOrder>>())
