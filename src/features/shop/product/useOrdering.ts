import { setCart } from '@/api/mall'
import { type Id, infoOf, isLost, isOk } from '@/api/reply'
import { chosenGoods, type Specification, useBuyNow } from '@/features/shop/buying'
import { toast } from '@/kit/dialogs'
import { emit } from '@/store/events'
import { useStore } from '@/store/root'

/** What the sheet with the specifications is opened for; "look": only to choose. */
export const purposes = ['look', 'cart', 'buy'] as const
export type Purpose = (typeof purposes)[number]

/** Puts what is chosen into the cart, or buys it at once. */
export function useOrdering(productId: Id, specification: Specification) {
  const store = useStore()
  const buyNow = useBuyNow()

  async function addToCart(goods: Parameters<typeof buyNow>[0]) {
    if (!(await store.checkLogin())) return false
    const reply = await setCart({ ...goods, type: 'product' })
    if (isOk(reply) || isLost(reply)) {
      // Without an answer the number on the cart tells what has become of it.
      void store.refreshCartNum()
      emit('refreshCartList', undefined)
    }
    toast(isOk(reply) ? '加入购物车成功' : infoOf(reply))
    return isOk(reply)
  }

  /** True when the sheet has done what it was opened for. */
  return async (purpose: Purpose) => {
    if (purpose === 'look') return true
    const goods = chosenGoods(productId, specification)
    if (!goods) return false
    return purpose === 'buy' ? buyNow(goods) : addToCart(goods)
  }
}
