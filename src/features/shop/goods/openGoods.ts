import type { GoodsRecord } from '@/api/records'
import type { MoneyShop } from '@/api/shops'
import { toAddress } from '@/kit/address'
import { push } from '@/kit/navigation'
import { handOver } from '@/store/opened'

/** Where goods, or a course, are shown and bought. */
export const goodsPages: Record<MoneyShop, string> = {
  mall: '/packageB/product/product',
  school: '/packageC/columnsDetails/columnsDetails',
}
export const goodsAddress = (shop: MoneyShop, { id, type }: Pick<GoodsRecord, 'id' | 'type'>) =>
  toAddress(goodsPages[shop], shop === 'mall' ? { id } : { id, type })

/** Opens that page, which shows at once what is known here; or goods to be put into the cart. */
export function openGoods(shop: MoneyShop, item: GoodsRecord, forCart = false) {
  handOver(`${shop} goods`, item)
  const address = goodsAddress(shop, item)
  return push(forCart && shop === 'mall' ? `${address}&sheet=cart` : address)
}
