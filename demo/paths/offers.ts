/*
 * Serves group buying and flash sales by passing calls on to the offers module and wrapping the
 * results. Both detail paths go through withReviews, which adds the review summary of the goods
 * behind the offer.
 */
import { type Call, ok, type Paths, refuseInShop } from '../call'
import { groupDetails, offerDetails, offerRecords, saleDetails, salesIn, slots } from '../shop/offers'
import { reviewSummary } from '../shop/reviews'
import type { Goods } from '../seed/goods'

const withReviews = (call: Call, found: ({ goods: Goods } & object) | undefined) => {
  if (!found) return refuseInShop('商品已下架')
  // The goods are needed for the review summary but are taken out of the answer itself. The
  // summary is spread last, so its fields win over details of the same name.
  const { goods, ...details } = found
  return ok({ ...details, ...reviewSummary(call, goods) })
}

/** Buying in a group, and flash sales. */
export const offers: Paths = {
  'ebapi/pink_api/get_combination_list': call => ok(offerRecords(call)),
  'ebapi/pink_api/combination_detail': call => withReviews(call, offerDetails(call)),
  'ebapi/pink_api/get_pink': call => {
    const group = groupDetails(call)
    return group ? ok(group) : refuseInShop('拼团不存在')
  },

  'ebapi/seckill_api/seckill_index': () => ok({ seckillTime: slots(), seckillTimeIndex: 1 }),
  'ebapi/seckill_api/seckill_list': call => ok(salesIn(call, Number(call.fields.time))),
  'ebapi/seckill_api/seckill_detail': call => withReviews(call, saleDetails(call)),
}
