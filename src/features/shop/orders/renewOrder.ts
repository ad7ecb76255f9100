import { isOk } from '@/api/reply'
import type { MoneyShop } from '@/api/shops'
import { emit } from '@/store/events'
import { orderShops } from './orderShops'

/** Asks what has become of an order, and shows it on every page that has it. */
export async function renewOrder(shop: MoneyShop, id: string) {
  const reply = await orderShops[shop].one({ uni: id })
  if (isOk(reply)) emit('orderChanged', { shop, order: reply.data })
}
