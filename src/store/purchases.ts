import { ref } from 'vue'
import { getMyBuy } from '@/api/columnapi'
import { getCartNum } from '@/api/ebapi'
import { isOk } from '@/api/reply'

/** The numbers on the mall's cart and on the school's bookshelf. */
export function usePurchases() {
  const cartNumber = ref(0)
  const goodsCount = ref(0)

  return {
    cartNumber,
    goodsCount,

    async refreshCartNum() {
      const reply = await getCartNum()
      if (isOk(reply)) cartNumber.value = Number(reply.data) || 0
    },

    async getGoodsNum() {
      const reply = await getMyBuy({ is_column: 0, order: 'create_time desc' })
      if (isOk(reply)) goodsCount.value = reply.data.length
    },
  }
}
