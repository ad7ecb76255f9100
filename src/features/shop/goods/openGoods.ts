import type { GoodsRecord } from '@/api/records'
import type { MoneyShop } from '@/api/shops'
import { toAddress } from '@/kit/address'
import { push } from '@/kit/navigation'
import { handOver } from '@/store/opened'

/** Where goods, or a course, are shown and bought. */
export const goodsPages = {
  mall: '/packageB/product/product',
  school: '/packageC/columnsDetails/columnsDetails',
} as const
export const goodsAddress = (
  shop: MoneyShop,
  { id, type }: Pick<GoodsRecord, 'id' | 'type'>,
  sheet?: 'cart',
) => toAddress(goodsPages[shop], shop === 'mall' ? { id, sheet } : { id, type })

/** Opens the page of goods, which shows at once what is known here. `sheet`: opened there at once. */
export function openGoods(shop: MoneyShop, item: GoodsRecord, sheet?: 'cart') {
  handOver(`${shop} goods`, item)
  return push(goodsAddress(shop, item, sheet))
}
