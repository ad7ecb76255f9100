import { isOk } from '@/api/reply'
import type { MoneyShop } from '@/api/shops'
import { emit } from '@/store/events'
import { orderShops } from './orderShops'

/** Loads an order anew, for every page that shows it. Gives nothing when it can't be loaded. */
export async function renewOrder(shop: MoneyShop, id: string) {
  const reply = await orderShops[shop].one({ uni: id })
  if (!isOk(reply)) return
  emit('orderChanged', { shop, order: reply.data })
  return reply.data
}
