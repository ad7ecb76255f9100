import { amountOf, sumOf } from '@/api/money'
import type { Buyer, GroupRecord } from '@/api/offers'

type GroupState = 'full' | 'failed' | 'running'

export function stateOf({ count, time_end }: Pick<GroupRecord, 'count' | 'time_end'>): GroupState {
  if (Number(count) === 0) return 'full'
  return Number(time_end) > 0 ? 'running' : 'failed'
}

/** The places of a group, the leader's first; free ones are `undefined`. */
export const placesOf = ({ store_combination, pinkT, pinkAll = [] }: GroupRecord): (Buyer | undefined)[] =>
  Array.from({ length: Number(store_combination.people) || 1 }, (_, place) =>
    place ? pinkAll[place - 1] : pinkT,
  )

/** What friends are told. */
export function invitation({ count = 0, store_combination }: GroupRecord) {
  const { title = '', price = 0, product_price } = store_combination
  const saving = sumOf(product_price, -amountOf(price)).toFixed(2)
  return {
    title: `【仅剩${count}个名额】和我拼团买“${title}”吧！`,
    desc: `拼团价￥${price}，比单买省${saving}元！机不可失哦！赶紧点击参加吧！`,
  }
}
