import { isOk } from '@/api/reply'
import { emit } from '@/store/events'
import { type OrderShop, orderShops } from './orderShops'

/** Asks what has become of an order, and shows it on every page that has it. */
export async function renewOrder(shop: OrderShop, id: string) {
  const reply = await shop.one({ uni: id })
  if (isOk(reply)) emit('orderChanged', { shop: shop.name, order: reply.data })
}

/** For pages that serve mall and school alike. */
export const shopNamed = (name?: string): OrderShop => orderShops[name === 'book' ? 'book' : 'shop']
