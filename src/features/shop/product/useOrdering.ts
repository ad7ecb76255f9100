import { ref } from 'vue'
import { setCart } from '@/api/ebapi'
import { type Id, infoOf, isLost, isOk } from '@/api/reply'
import { chosenGoods, type Specification, useBuyNow } from '@/features/shop/buying'
import { toast } from '@/kit/dialogs'
import { keepInQuery } from '@/kit/navigation'
import { usePage } from '@/kit/page'
import { emit } from '@/store/events'
import { useStore } from '@/store/root'

/** What the sheet with the specifications was opened for; "look": only to choose. */
export type Purpose = 'look' | 'cart' | 'buy'

/** Puts what is chosen into the cart, or buys it at once. */
export function useOrdering(productId: Id, specification: Specification) {
  const page = usePage()
  const store = useStore()
  const buyNow = useBuyNow()
  const purpose = ref<Purpose>('look')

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

  return {
    /** Kept in the page's address: after a login the sheet opens again. */
    begin(wanted: Purpose) {
      purpose.value = wanted
      keepInQuery(page, 'sheet', wanted)
    },
    end: () => keepInQuery(page, 'sheet', ''),

    /** True when the sheet has done what it was opened for. */
    async confirm() {
      if (purpose.value === 'look') return true
      const goods = chosenGoods(productId, specification)
      if (!goods) return false
      return purpose.value === 'buy' ? buyNow(goods) : addToCart(goods)
    },
  }
}
