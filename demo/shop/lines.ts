import { courses } from '../seed/courses'
import { goods } from '../seed/goods'
import { pointsGoods } from '../seed/pointsGoods'
import type { Currency, Sums } from '../sums'

/** Goods of the mall or the points mall, or a course, in the cart or in an order. */
export interface Item {
  goods?: number
  pointsGoods?: number
  course?: number
  /** The chosen values of goods, joined with commas. */
  values?: string
  pieces: number
  /** Comes from the stock of an offer for groups. */
  forGroup?: boolean
}

/** One line of an order. */
export interface Line extends Item {
  /** The id of the line, by which it is reviewed. */
  unique: string
  /** The price of one piece. */
  price: Sums
  reviewed?: true
}

const withId = <Sold extends { id: number }>(list: Sold[], id?: number) => list.find(item => item.id === id)

/** The goods or course with that id. */
export const soldAs = ({ goods: id, course, pointsGoods: prize }: Omit<Item, 'pieces'>) =>
  withId(goods, id) ?? withId(courses, course) ?? withId(pointsGoods, prize)

/** The price of one piece without a paid membership. The points mall adds the postage. */
export function priceOf({ values, ...item }: Omit<Item, 'pieces'>): Sums {
  const course = withId(courses, item.course)
  if (course) return course.price ? { [course.priceIn]: course.price } : {}
  const product = withId(goods, item.goods)
  if (product)
    return { yuan: product.choices.find(choice => choice.values === values)?.price ?? product.price }
  const { plans = [], postage } = withId(pointsGoods, item.pointsGoods) ?? {}
  const { forMembers: _, ...price } = plans[0] ?? {}
  return postage ? { ...price, yuan: (price.yuan ?? 0) + postage } : price
}

/** Whether the item has to be sent. */
export const isParcel = (item: Omit<Item, 'pieces'>) =>
  !!item.goods || (!!item.pointsGoods && !withId(pointsGoods, item.pointsGoods)?.code)

export const linesOf = (order: string, items: (Item & Partial<Pick<Line, 'price' | 'reviewed'>>)[]): Line[] =>
  items.map((item, index) => ({ unique: `${order}-${index + 1}`, price: priceOf(item), ...item }))

export function sumOf(lines: Line[]) {
  const sum: Sums = {}
  for (const { price, pieces } of lines)
    for (const [currency, amount] of Object.entries(price))
      sum[currency as Currency] = (sum[currency as Currency] ?? 0) + amount * pieces
  return sum
}
