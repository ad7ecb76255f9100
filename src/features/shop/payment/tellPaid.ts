import { ref } from 'vue'
import { type Id, isSameId } from '@/api/reply'
import { ask, toast } from '@/kit/dialogs'
import { topPage } from '@/kit/navigation'
import { emit } from '@/store/events'
import { keptOrders, mayBePaid, type Payable } from '@/store/keptOrders'
import { useStore } from '@/store/root'

/** The order that the member is paying in this window. The page or sheet where they pay tells how it ends. */
export const payingNow = ref<Payable['orderId']>()

/** What is told of an order where nothing else says which one it is. */
export function aboutOrder(order: Payable, info: string) {
  const { storeName } = keptOrders.of(order.orderId)?.order ?? order
  return storeName && info ? `「${storeName}」${info}` : info
}
/** Tells the member how a payment has ended, whichever page they have opened by then. */
export const tellEnd = (order: Payable, info: string) => toast(aboutOrder(order, info))

/**
 * Call it when the back end says that an order is paid: the member hears of it, and all pages that show balances or
 * purchases load anew.
 */
export function tellPaid(order?: Payable) {
  if (order && keptOrders.stateOf(order.orderId) === 'paid') return
  if (order) keptOrders.keep(order, { state: 'paid', isDone: false })
  // The kept order knows more than the one that was passed in.
  emit('paid', (order && keptOrders.of(order.orderId)?.order) ?? {})
  // Who is paying it just now hears it there, and a page about this order says it by itself.
  const told = [payingNow.value, ...Object.values(topPage.value?.query ?? {})]
  if (order && !told.some(id => isSameId(id, order.orderId))) tellEnd(order, '支付成功')
  void useStore().renewMember()
}

/** Call it when the member has seen what shows only once, such as a prize: from now on they may buy it again. */
export function tellShown(orderId: Id) {
  // Other windows may still offer to pay the order.
  tellPaid({ orderId })
  keptOrders.keep({ orderId }, { isDone: true })
}

/** Call it when the back end says that an order is closed. What arrives for it all the same isn't spent on anything. */
export function tellClosed(order: Payable) {
  const kept = keptOrders.of(order.orderId)
  if (kept?.state === 'over' || kept?.state === 'paid') return
  keptOrders.keep(order, { state: 'over' })
  // The member is told here, whichever page they look at: nothing else would say it.
  if (kept?.isTold && mayBePaid(kept))
    void ask({
      title: '订单已关闭',
      content: `订单 ${order.orderId} 在付款到账前已关闭，请联系商家退款。`,
      confirmText: '知道了',
      showCancel: false,
    })
}
