import { ref } from 'vue'
import { api } from '@/api/api'

/** The numbers on the mall's cart and on the school's bookshelf. */
export function usePurchases() {
  const cartNumber = ref(0)
  const goodsCount = ref(0)

  return {
    cartNumber,
    goodsCount,

    async refreshCartNum() {
      const reply = await api.post<number | string>('/ebapi/auth_api/get_cart_num')
      cartNumber.value = (reply && Number(reply.data)) || 0
    },

    async getGoodsNum() {
      const fields = { is_column: 0, order: 'create_time desc' }
      const reply = await api.post<unknown[]>('/columnapi/column_api/get_my_buy', fields)
      goodsCount.value = reply && Array.isArray(reply.data) ? reply.data.length : 0
    },
  }
}
