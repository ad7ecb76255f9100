import { type Ref, ref } from 'vue'
import { getMyBuy } from '@/api/school'
import { getCartNum } from '@/api/mall'
import { isOk, type Reply } from '@/api/reply'
import { isGuestBuyer } from './guestBuyer'
import { ownReply } from './member'

/** The numbers on the mall's cart and on the school's bookshelf. */
export function usePurchases(hasLogin: Ref<boolean>) {
  const cartNumber = ref(0)
  const goodsCount = ref(0)

  async function count<Data>(
    number: Ref<number>,
    ask: () => Promise<Reply<Data>>,
    read: (data: Data) => number,
  ) {
    const reply = await ownReply(ask())
    if (isOk(reply)) number.value = read(reply.data)
  }

  return {
    cartNumber,
    goodsCount,
    // Guests have nothing, but for courses on an iPhone, and would be sent to the login page.
    refreshCartNum: async () => hasLogin.value && count(cartNumber, getCartNum, data => Number(data) || 0),
    getGoodsNum: async () =>
      (hasLogin.value || isGuestBuyer()) &&
      count(
        goodsCount,
        () => getMyBuy({ is_column: 0, order: 'create_time desc' }),
        bought => bought.length,
      ),
    forgetPurchases() {
      cartNumber.value = goodsCount.value = 0
    },
  }
}
