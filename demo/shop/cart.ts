/*
 * Turns what a member has put in the cart, or ordered, into the records that the app shows.
 * `cartLine` decides whether an item can still be bought and finds its price and stock, then
 * leaves the description to `lineProduct`. In both, a course goes before goods, and a price kept
 * with the item goes before the current one.
 */
import type { CartLine, OrderedLine } from '@/api/shopRecords'
import type { CartItem } from '../members/belongings'
import { flag } from '../call'
import { courseById } from './courses'
import { choiceName, choiceOf, goodsById, memberPriceOf } from './goods'
import type { Viewer } from '../members/people'
import { photo } from '../pictures'
import { courseRecord } from '../seed/courses'
import { goodsRecord } from '../seed/goods'
import { planRecord, yuan } from '../sums'

/** The goods or course of a line in the cart or in an order, with the chosen values. */
export function lineProduct(
  { site }: Pick<Viewer, 'site'>,
  { course: courseId, goods: id, values, price }: Pick<CartItem, 'course' | 'goods' | 'values' | 'price'>,
): OrderedLine['productInfo'] {
  const course = courseById(courseId)
  if (course) return { ...courseRecord(course), ios_price: yuan(course.price), is_column: flag(!course.type) }
  const goods = goodsById(site, id)
  // Goods that can't be found leave a bare id, so an old order can still be listed.
  if (!goods) return { id: id ?? 0 }
  // Without a choice, the picture, price and name of the goods themselves stand.
  const choice = choiceOf(goods, values)
  return {
    ...goodsRecord(goods),
    price_project: { item: goods.plans.map(planRecord) },
    ...(price?.yuan && { price: yuan(price.yuan) }),
    ...(choice && {
      image: photo(goods.photo[0], 600, 600, choice.photo),
      image_150: photo(goods.photo[0], 150, 150, choice.photo),
      attrInfo: { suk: choiceName(choice), price: yuan(price?.yuan ?? choice.price) },
      member_price: yuan(memberPriceOf(goods, choice)),
    }),
  }
}

/** A line of the cart. Nothing when the item is no longer sold. */
export function cartLine(viewer: Pick<Viewer, 'site'>, item: CartItem): CartLine | undefined {
  const { id, pieces, values, forGroup } = item
  const course = courseById(item.course)
  const goods = goodsById(viewer.site, item.goods)
  // The chosen variant has its own price and stock; the goods stand in when there is none.
  const sold = course ?? (goods && (choiceOf(goods, values) ?? goods))
  if (!sold || goods?.isGone) return
  // Items for a group report their own number of pieces as stock, so that they never seem short. A
  // course counts as one piece with a limit of 1, and goods without a limit get 0.
  return {
    id,
    cart_num: pieces,
    truePrice: yuan(item.price?.yuan ?? sold.price),
    trueStock: forGroup ? pieces : 'stock' in sold ? sold.stock : 1,
    cart_limit: course ? 1 : (goods?.limit ?? 0),
    productInfo: lineProduct(viewer, item),
  }
}
