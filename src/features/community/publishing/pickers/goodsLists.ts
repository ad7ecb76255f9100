/*
 * Gives the goods pickers their tabs, each with a loader that turns one back-end answer into the
 * records of a list. Purchases and favourites come page by page, and their loaders return a failed
 * reply unchanged; the cart and the columns come whole.
 */
import { userBuyProduct } from '@/api/members'
import { getCartList, getUserCollectProduct, sendThreadKnowledge } from '@/api/mall'
import type { GoodsRecord } from '@/api/records'
import { isOk, partOf } from '@/api/reply'
import { type ListSource, wholeList } from '@/ui/lists/usePagedList'

export type LoadGoods = ListSource<GoodsRecord>['load']

const row = 6

const bought: LoadGoods = async page => {
  const reply = await userBuyProduct({ page, row })
  if (!isOk(reply)) return reply
  const purchases = Object.values(reply.data)
  // Only the first entry of a purchase is shown, and one without entries adds nothing. The end is
  // judged by purchases: six of them with two empty give four goods, and the list still goes on.
  return { items: purchases.flatMap(([first] = []) => first ?? []), end: purchases.length < row }
}

const inCart: LoadGoods = wholeList(() =>
  partOf(getCartList(), ({ valid = [] }) => valid.map(({ productInfo }) => productInfo)),
)

const favourites: LoadGoods = async page => {
  const reply = await getUserCollectProduct({ page, limit: row })
  if (!isOk(reply)) return reply
  const items = reply.data
    .filter(({ is_zg }) => Number(is_zg) === 0)
    .map(goods => ({ ...goods, id: goods.pid }))
  // Counted before the filter, so that a page whose goods were all filtered out doesn't end the
  // list.
  return { items, end: !reply.data.length }
}

const columns = (type: 1 | 2): LoadGoods => wholeList(() => sendThreadKnowledge({ type }))

/** The tabs of goods or columns that members can add to a post, by shop. */
export const goodsTabs: Record<string, { id: string; name: string; load: LoadGoods }[]> = {
  1: [
    { id: 'bought', name: '已购买', load: bought },
    { id: 'cart', name: '购物车', load: inCart },
    { id: 'favourites', name: '收藏', load: favourites },
  ],
  2: [
    { id: 'bought', name: '我的购买', load: columns(1) },
    { id: 'favourites', name: '我的收藏', load: columns(2) },
  ],
}
