import type { OrderRecord } from '@/api/shopRecords'
import { toAddress } from '@/kit/address'
import { push } from '@/kit/navigation'
import type { OrderShop } from './orderShops'

/** What the list knows of the order that is being opened. */
let opened: { shop: string; order: OrderRecord } | undefined

export function openOrder(shop: OrderShop, order: OrderRecord) {
  opened = { shop: shop.name, order }
  return push(toAddress(shop.page, { id: order.order_id }))
}

/** For the page of that order, once: its first frame. */
export function takeOpened(shop: OrderShop, id?: string) {
  const known = opened?.shop === shop.name && opened.order.order_id === id ? opened.order : undefined
  opened = undefined
  return known
}
