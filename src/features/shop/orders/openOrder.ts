import type { OrderRecord } from '@/api/shopRecords'
import type { MoneyShop } from '@/api/shops'
import { toAddress } from '@/kit/address'
import { push } from '@/kit/navigation'
import { orderShops } from './orderShops'

/** What the list knows of the order that is being opened. */
let opened: { shop: string; order: OrderRecord } | undefined

export function openOrder(shop: MoneyShop, order: OrderRecord) {
  opened = { shop, order }
  return push(toAddress(orderShops[shop].page, { id: order.order_id }))
}

/** For the page of that order, once: its first frame. */
export function takeOpened(shop: MoneyShop, id?: string) {
  const known = opened?.shop === shop && opened.order.order_id === id ? opened.order : undefined
  opened = undefined
  return known
}
