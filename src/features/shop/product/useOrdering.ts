import { setCart } from '@/api/mall'
import { type Id, isLost, isOk, reasonOf } from '@/api/reply'
import { chosenGoods, type Specification, useBuyNow } from '@/features/shop/buying'
import { toast } from '@/kit/dialogs'
import { stayed } from '@/kit/navigation'
import { useStore } from '@/store/root'

/** What the sheet with the specifications is opened for; "look": only to choose. */
export const purposes = ['look', 'cart', 'buy'] as const
export type Purpose = (typeof purposes)[number]

/** Puts what is chosen into the cart, or buys it at once, and closes the sheet that it was chosen in. */
export function useOrdering(productId: Id, specification: Specification, close: () => unknown) {
  const store = useStore()
  const buyNow = useBuyNow(close)

  async function addToCart(goods: NonNullable<ReturnType<typeof chosenGoods>>) {
    if (!(await store.checkLogin())) return
    const isHere = stayed()
    const reply = await setCart({ ...goods, type: 'product' })
    // After a lost answer the number on the cart shows whether the goods are in it.
    if (isOk(reply) || isLost(reply)) store.cartChanged()
    if (!isOk(reply)) return toast(reasonOf(reply))
    toast('加入购物车成功')
    if (isHere()) await close()
  }

  return async (purpose: Purpose) => {
    if (purpose === 'look') return close()
    const goods = chosenGoods(productId, specification)
    if (goods) await (purpose === 'buy' ? buyNow(goods) : addToCart(goods))
  }
}
