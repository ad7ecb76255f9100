/*
 * Lists and prunes what a member has collected, and lists their cart. Goods and courses are kept
 * as two sets of ids among the member's belongings. Their records are looked up at each request,
 * so the lists follow the present state of the shop.
 */
import { belongingsOf } from '../members/belongings'
import { type Call, type Paths, flag, loggedIn, ok, pageOf } from '../call'
import { cartLine } from '../shop/cart'
import { courseById, courseDetail } from '../shop/courses'
import { goodsById } from '../shop/goods'
import { courseRecord } from '../seed/courses'
import { goodsRecord } from '../seed/goods'
import { ids } from '../community/writing'

const own = (call: Call) => belongingsOf(call.site, loggedIn(call))

/** What members have collected, and what lies in their cart. */
export const collections: Paths = {
  'ebapi/auth_api/get_cart_list': call =>
    ok({
      valid: own(call).cart.flatMap(item => (item.goods && !item.isNow && cartLine(call, item)) || []),
    }),

  'ebapi/store_api/get_user_collect_product': call => {
    const { collectedGoods, collectedCourses } = own(call)
    // The id of goods that no longer exist is skipped here but stays in the set.
    const goods = [...collectedGoods].flatMap(id => goodsById(call.site, id) ?? []).map(goodsRecord)
    const courses = [...collectedCourses].flatMap(id => courseById(id) ?? []).map(courseRecord)
    // Each record's id moves to pid, and is_zg tells goods (0) from courses (1), as their ids may
    // coincide. Paging runs over both together, goods first.
    const all = [
      ...goods.map(({ id, ...record }) => ({ pid: id, is_zg: 0, ...record })),
      ...courses.map(({ id, ...record }) => ({ pid: id, is_zg: 1, ...record })),
    ]
    return ok(pageOf(all, call.fields))
  },
  /** Goods and courses may share an id, and the app doesn't say which it means: the goods go first. */
  'ebapi/store_api/collectDelete': call => {
    const { collectedGoods, collectedCourses } = own(call)
    const given = ids(call.fields.productId)
    if (!given.length) return { code: 400, msg: '参数错误', data: '' }
    // Set.delete tells whether the id was there, so a course goes only if no goods had that id.
    // With 7 in both sets, the first call removes the goods and a second one the course.
    for (const id of given) if (!collectedGoods.delete(id)) collectedCourses.delete(id)
    return ok('删除成功')
  },

  'columnapi/column_api/get_collect_list': call => {
    const isSingle = Number(call.fields.is_column) === 1
    const rows = [...own(call).collectedCourses].map(id => {
      const course = courseById(id)
      // A deleted course stays in the collection.
      const product = course ? courseDetail(call, course) : null
      return { id: id + 5000, product: product && { ...product, is_buy: flag(product.is_set) } }
    })
    // A deleted course has no type, which makes NaN and then false, so it appears in the list for
    // is_column other than 1.
    return ok(rows.filter(({ product }) => !!Number(product?.type) === isSingle))
  },
  'columnapi/column_api/delCollect': call => {
    // Expects the id of the course, and answers the same if it wasn't collected.
    own(call).collectedCourses.delete(Number(call.fields.id))
    return ok({ info: '已取消收藏' })
  },
}
