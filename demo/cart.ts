import type { CartLine } from '@/api/shopRecords'
import type { CartItem } from './belongings'
import { flag } from './call'
import { courseById } from './courses'
import { choiceOf, goodsById } from './goods'
import type { Viewer } from './people'
import { courseRecord } from './seed/courses'
import { goodsRecord } from './seed/goods'
import { planRecord, yuan } from './sums'

/** A line of the cart or of an order about to be made, as the app reads it; nothing when it is no longer sold. */
export function cartLine({ site }: Viewer, { id, pieces, ...item }: CartItem): CartLine | undefined {
  const course = courseById(item.course)
  if (course)
    return {
      id,
      cart_num: pieces,
      truePrice: yuan(course.price),
      trueStock: 1,
      cart_limit: 1,
      productInfo: { ...courseRecord(course), is_column: flag(!course.type) },
    }
  const goods = goodsById(site, item.goods)
  if (!goods || goods.isGone) return
  const choice = choiceOf(goods, item.values)
  const price = yuan(choice?.price ?? goods.price)
  return {
    id,
    cart_num: pieces,
    truePrice: price,
    trueStock: choice?.stock ?? goods.stock,
    cart_limit: goods.limit ?? 0,
    productInfo: {
      ...goodsRecord(goods),
      price_project: { item: goods.plans.map(planRecord) },
      ...(choice && { attrInfo: { suk: choice.values, price } }),
    },
  }
}
