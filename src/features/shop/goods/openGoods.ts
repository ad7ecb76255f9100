import type { GoodsRecord } from '@/api/records'
import { toAddress } from '@/kit/address'
import { push } from '@/kit/navigation'
import { useStore } from '@/store/root'
import type { GoodsKind } from './prices'

/** Where goods, or a course, are shown and bought. */
export const goodsAddress = (kind: GoodsKind, { id, type }: Pick<GoodsRecord, 'id' | 'type'>) =>
  kind === 'product'
    ? toAddress('/packageB/product/product', { id })
    : toAddress('/packageC/columnsDetails/columnsDetails', { id, type })

/** Opens that page, which shows at once what is known here; or goods to be put into the cart. */
export function openGoods(kind: GoodsKind, item: GoodsRecord, forCart = false) {
  useStore().nextGoods = { kind, item }
  const address = goodsAddress(kind, item)
  return push(forCart && kind === 'product' ? `${address}&sheet=cart` : address)
}
