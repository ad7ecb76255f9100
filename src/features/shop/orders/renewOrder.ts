import { isOk } from '@/api/reply'
import type { MoneyShop } from '@/api/shops'
import { emit } from '@/store/events'
import { orderShops } from './orderShops'

/** Asks what has become of an order, and shows it on every page that has it. Gives nothing when that isn't told. */
export async function renewOrder(shop: MoneyShop, id: string) {
  const reply = await orderShops[shop].one({ uni: id })
  if (!isOk(reply)) return
  emit('orderChanged', { shop, order: reply.data })
  return reply.data
}
