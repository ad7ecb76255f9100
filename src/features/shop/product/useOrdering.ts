import { getCartList, setCart } from '@/api/mall'
import { type Id, isOk, isSameId, partOf, reasonOf } from '@/api/reply'
import type { CartLine } from '@/api/shopRecords'
import { chosenGoods, type Specification, useBuyNow } from '@/features/shop/buying'
import { toast } from '@/kit/dialogs'
import { stayed } from '@/kit/navigation'
import { useStore } from '@/store/root'
import { doOnce } from '@/ui/doOnce'

/** What the sheet with the specifications is opened for; "look": only to choose. */
export const purposes = ['look', 'cart', 'buy'] as const
export type Purpose = (typeof purposes)[number]

/** Puts what is chosen into the cart, or buys it at once, and closes the sheet that it was chosen in. */
export function useOrdering(productId: Id, specification: Specification, close: () => unknown) {
  const store = useStore()
  const buyNow = useBuyNow(close)

  /** The cart's lines with these goods. One more piece makes another text. */
  const piecesIn = ({ valid = [] }: { valid?: CartLine[] }) =>
    valid
      .filter(({ productInfo }) => isSameId(productInfo?.id, productId))
      .map(({ id, cart_num }) => `${id}: ${cart_num}`)

  async function addToCart(goods: NonNullable<ReturnType<typeof chosenGoods>>) {
    if (!(await store.checkLogin())) return
    const isHere = stayed()
    const reply = await doOnce(`cart ${productId}`, {
      traces: () => partOf(getCartList(), piecesIn),
      isHarmless: true,
      send: open => open(setCart)({ ...goods, type: 'product' }),
    })
    store.cartChanged()
    if (!reply) return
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
