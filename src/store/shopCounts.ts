import { type Ref, ref } from 'vue'
import { getCartNum, getMyBuy } from '@/api/shopCounts'
import { isOk, isRefusal, type Reply } from '@/api/reply'
import type { CartLine } from '@/api/shopRecords'
import { emit } from './events'
import { isGuestBuyer } from './guestBuyer'
import { keptUntilLogout } from './keptUntilLogout'

/** A line of the cart, whose number is one. */
export type CountedLine = Omit<CartLine, 'cart_num'> & { cart_num: number }
export const seenCart = () => keptUntilLogout<CountedLine[]>('cart')

/** The numbers on the mall's cart and on the school's bookshelf. */
export function useShopCounts(hasLogin: Ref<boolean>) {
  const cartNumber = ref(0)
  const goodsCount = ref(0)

  async function count<Data>(
    number: Ref<number>,
    ask: () => Promise<Reply<Data>>,
    read: (data: Data) => number,
  ) {
    const reply = await ask()
    if (isOk(reply)) number.value = read(reply.data)
    else if (isRefusal(reply)) number.value = 0
  }

  // Guests have no cart, and the call would send them to the login page.
  const refreshCartNum = async () =>
    hasLogin.value && count(cartNumber, getCartNum, data => Number(data) || 0)

  return {
    cartNumber,
    goodsCount,
    refreshCartNum,
    /** Call it when another page has changed the cart. The kept copy goes: new lines would push its lines aside. */
    cartChanged() {
      seenCart().drop()
      emit('cartChanged')
      void refreshCartNum()
    },
    getGoodsNum: async () =>
      (hasLogin.value || isGuestBuyer()) &&
      count(
        goodsCount,
        () => getMyBuy({ is_column: 0, order: 'create_time desc' }),
        bought => bought.length,
      ),
    forgetShopCounts() {
      cartNumber.value = goodsCount.value = 0
    },
  }
}
