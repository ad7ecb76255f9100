/*
 * Lets buyers review what they ordered and lists the reviews of goods. `ordered` finds the order
 * line, and both the form and the writing of a review depend on it. A written review goes into the
 * site's map under a key for its course or goods, and the order is closed once its last line is
 * reviewed. Goods and course paths share the same two handlers.
 */
import { type Call, loggedIn, ok, pageOf, type Paths, refuseInShop } from '../call'
import { lineProduct } from '../shop/cart'
import { orders } from '../shop/cashier'
import { goodsById } from '../shop/goods'
import { summaryOf } from '../members/people'
import { reviewCounts, reviewsOf, withVerdict, writtenReviews } from '../shop/reviews'
import { seconds } from '../time'
import { forbidden } from '../community/writing'

/** The line of an order that is reviewed. */
function ordered(call: Call) {
  const { uid } = loggedIn(call)
  for (const order of orders(call.site)) {
    // Comparing the uid first means a line of somebody else's order counts as not found.
    const line = order.uid === uid && order.lines.find(({ unique }) => unique === call.fields.unique)
    if (line) return { order, line }
  }
}

function bought(call: Call) {
  const found = ordered(call)
  if (!found) return refuseInShop('订单商品不存在')
  const { line } = found
  return ok({ cart_info: { cart_num: line.pieces, productInfo: lineProduct(call, line) } })
}

function write(call: Call) {
  const member = loggedIn(call)
  const found = ordered(call)
  const { comment = '', product_score, pics } = call.fields
  if (!found) return refuseInShop('订单商品不存在')
  const { order, line } = found
  // Keeps it to one review for each order line.
  if (line.reviewed) return refuseInShop('该商品已评价')
  // Checked before anything is stored, so a refused text leaves the line open for another try.
  if (String(comment).includes(forbidden))
    return { code: 400, msg: '内容违规', data: { info: '评价包含违规词', is_ai: 1, word: forbidden } }
  // The prefix keeps course 12 and goods 12 apart. The school reads the map with the same `course
  // 12` form, so both must change together.
  const about = line.course ? `course ${line.course}` : `goods ${line.goods}`
  const all = writtenReviews(call.site).get(about) ?? []
  const { nickname, avatar, grade } = summaryOf(call, member)
  // Name, avatar and region are taken at the time of writing. Empty picture entries are dropped:
  // "a,,b" gives two pictures.
  const review = {
    id: call.site.newId(),
    uid: member.uid,
    nickname,
    avatar,
    icon: grade?.icon,
    product_score: Number(product_score),
    comment: String(comment),
    pics: String(pics || '')
      .split(',')
      .filter(Boolean),
    add_time: seconds(Date.now()),
    user_home: { region: member.region },
  }
  writtenReviews(call.site).set(about, [review, ...all])
  line.reviewed = true
  // Must follow the marking above, or the last line would still count as open and the order would
  // not become done.
  if (order.lines.every(({ reviewed }) => reviewed)) order.state = 'done'
  return ok('')
}

const reviewed = (call: Call) => {
  const item = goodsById(call.site, call.fields.productId)
  return item ? reviewsOf(call, item) : []
}

/** What buyers say of goods and courses. */
export const reviews: Paths = {
  'ebapi/store_api/get_order_product': bought,
  'columnapi/store_api/get_order_product': bought,
  'ebapi/user_api/user_comment_product': write,
  'columnapi/user_api/user_comment_product': write,
  'ebapi/store_api/product_reply_count': call => ok(reviewCounts(reviewed(call))),
  'ebapi/store_api/product_reply_list': call =>
    ok(pageOf(withVerdict(reviewed(call), call.fields.type), call.fields, 20)),
}
