/*
 * Shows the goods of the points mall, hands out bought codes and lists changes in a member's
 * points. The columns hold goods ids, which goodsOf pages and turns into records for both column
 * paths. The log is built by changes from the member's entries, with named giving each amount its
 * label.
 */
import { type Call, loggedIn, ok, pageOf, type Paths, refuseInShop } from '../call'
import { orderNamed } from '../shop/cashier'
import { pointsGoodsById } from '../shop/goods'
import { entriesOf } from '../shop/money'
import { photo } from '../pictures'
import { pointsColumns, pointsGoodsRecord } from '../seed/pointsGoods'
import { type Score, scores } from '../sums'
import { seconds } from '../time'

/**
 * The ids are paged before they are looked up, so a page can come out shorter than 20 when some
 * goods aren't found.
 */
const goodsOf = (call: Call, column: (typeof pointsColumns)[number]) =>
  pageOf(column.goods, call.fields, 20)
    .flatMap(id => pointsGoodsById(call.site, id) ?? [])
    .map(pointsGoodsRecord)

const named = (flags: Score[], sums: Partial<Record<Score, number>>) =>
  flags.map(flag => ({ name: scores[flag], value: sums[flag] ?? 0 }))

/** The points that have come in and gone out, of all kinds or one. */
function changes(call: Call) {
  const { type, flag } = call.fields
  const all = Object.keys(scores) as Score[]
  // An unknown flag leaves no kinds at all, and the log is then empty.
  const flags = flag ? all.filter(score => score === flag) : all
  const changed = entriesOf(call.site, loggedIn(call)).flatMap(({ sums, info, time, undone }) => {
    // Zero amounts are dropped, so an entry that doesn't touch the chosen kinds is skipped below.
    const amounts = flags.map(score => sums[score] ?? 0).filter(Boolean)
    if (!amounts.length) return []
    // One matching amount is enough. An entry with +3 of one kind and -5 of another shows up under
    // both plus and reduce, unless a flag narrows it to one kind.
    if (type === 'plus' && !amounts.some(amount => amount > 0)) return []
    if (type === 'reduce' && !amounts.some(amount => amount < 0)) return []
    const model = info === '签到' ? '签到' : 'thread'
    return {
      model,
      type: undone ? 0 : 1,
      explain: info,
      create_time: seconds(time),
      score: named(flags, sums),
    }
  })
  // Paging comes last, so pages are filled with entries that passed the filters.
  return ok(pageOf(changed, call.fields))
}

/** The points mall, and where points have come from and gone to. */
export const pointsMall: Paths = {
  'shopapi/shop_api/shop_column_list': call =>
    ok(
      pointsColumns.map(column => {
        const { id, name, type } = column
        return { id, name, type, product_list: goodsOf(call, column) }
      }),
    ),
  'shopapi/shop_api/get_shop_column_list': call => {
    const column = pointsColumns.find(({ id }) => id === Number(call.fields.id))
    return column ? ok(goodsOf(call, column)) : refuseInShop('栏目不存在')
  },
  'shopapi/shop_api/details': call => {
    const item = pointsGoodsById(call.site, Number(call.fields.id))
    return item ? ok({ storeInfo: pointsGoodsRecord(item) }) : refuseInShop('商品不存在或已下架')
  },
  /** The code that was bought, once the order is paid. */
  'shopapi/shop_api/getCode': call => {
    const order = orderNamed(call, call.fields.id, 'points')
    const item = pointsGoodsById(call.site, order?.lines[0]?.pointsGoods)
    // An unknown order, goods without a code and an unpaid order all get the same answer, and no
    // code is sent before payment.
    if (!item?.code || !order?.paid) return refuseInShop('兑换码不存在')
    // A code may be a text, a picture or both, and whichever is absent is sent as an empty text.
    const { text = '', picture } = item.code
    return ok({ code: text, image: picture ? photo('city', 300, 300, item.id) : '' })
  },
  'commonapi/index/myScoreLog': changes,
}
