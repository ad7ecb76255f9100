import { nowBuy } from '@/api/mall'
import { type Id, infoOf, isOk } from '@/api/reply'
import { toAddress } from '@/kit/address'
import { toast } from '@/kit/dialogs'
import { push } from '@/kit/navigation'
import { emit } from '@/store/events'
import { useStore } from '@/store/root'
import { unlessLeft } from '@/ui/unlessLeft'
import type { Specification } from './useSpecification'

/** The chosen goods, as the calls for carts and orders take them. Tells the member when there are no such goods. */
export function chosenGoods(productId: Id, { sku, choices, number: cartNum }: Specification) {
  if (!choices.length || sku?.unique) return { productId, cartNum, uniqueId: sku?.unique }
  toast('规格选择错误')
}

/** Orders goods without the cart, and opens the order. `close` closes the sheet where they were chosen. */
export function useBuyNow(close: () => unknown = () => {}) {
  const store = useStore()
  emit('leadsTo', ['/packageB/order/createOrder', '/packageB/cart/cart'])
  return async (goods: Parameters<typeof nowBuy>[0]) => {
    if (!(await store.checkLogin())) return
    const reply = await unlessLeft(nowBuy(goods))
    if (!reply) return
    if (!isOk(reply)) return toast(infoOf(reply) || '获取订单失败')
    const { combinationId, pinkId, secKillId } = goods
    const offer = { combinationId, pinkId, secKillId }
    await close()
    await push(toAddress('/packageB/order/createOrder', { ids: reply.data.cartId, ...offer }))
  }
}
