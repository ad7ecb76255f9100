/*
 * Turns the name of a button and an order into the matching call: cancelling, paying, confirming
 * receipt, buying again or opening another page. Taps go through the one function returned, which
 * finds the action in a table. When an order turns out to be closed, cancelling and paying both
 * announce it with `orderChanged`, marked as gone.
 */
import { orderDetails, timeOut, userTakeOrder } from '@/api/mall'
import { isInTokens } from '@/api/money'
import { isLost, isOk, isRefusal, wordsOf } from '@/api/reply'
import type { OrderRecord } from '@/api/shopRecords'
import { type MoneyShop, shops } from '@/api/shops'
import { toAddress } from '@/kit/address'
import { ask, toast } from '@/kit/dialogs'
import { push } from '@/kit/navigation'
import type { Route } from '@/kit/route'
import { emit } from '@/store/events'
import { expectPayment, openPay } from '@/store/openPay'
import { handOver } from '@/store/opened'
import { landOn } from '@/store/wayfinding'
import { orDone } from '@/ui/orDone'
import { withSpinner } from '@/ui/withSpinner'
import { singly } from '@/ui/singly'
import { unlessLeft } from '@/ui/unlessLeft'
import { orderTitle } from '../orderNames'
import { mayCancel, renewOrder, shopOrder, thingsIn } from '../payment'
import { isReceived, type OrderAction } from './orderRules'
import { orderShops } from './orderShops'
import { confirmReceipt, followParcel } from './parcels'

/**
 * Does what the buttons of an order say, one thing at a time for each. Every page with the order shows the change.
 * `page` is where the order opens.
 */
export function useOrderActions(shop: MoneyShop, page: `/${Route}` = orderShops[shop].page) {
  expectPayment()
  /** Whether an order is closed: asked when the answer to a cancellation was no yes. */
  async function isGone({ order_id }: OrderRecord) {
    const reply = await shopOrder(shop, order_id)
    // A negative status type means closed, and so does a refusal to show the order. A lost answer
    // proves nothing, so it gives false.
    return isOk(reply) ? reply.data._status._type < 0 : isRefusal(reply)
  }

  async function cancel(order: OrderRecord) {
    if (!(await mayCancel({ orderId: order.order_id, purchase: shop }))) return
    const cancellation = orderShops[shop].cancel({ order_id: order.order_id })
    const reply = await withSpinner(orDone(cancellation, () => isGone(order)))
    if (!isOk(reply)) {
      toast(wordsOf(reply))
      // The order may have changed on another phone.
      return void renewOrder(shop, order.order_id)
    }
    toast('订单已取消')
    emit('orderChanged', { shop, order, gone: true })
  }

  async function pay(order: OrderRecord) {
    const { order_id } = order
    if (shop === 'mall') {
      // Only mall orders are checked for having run out of time. No reply means that the member
      // has left, so nothing more opens; a refused or lost answer doesn't stop the payment.
      const reply = await unlessLeft(timeOut({ uni: order_id }))
      if (!reply) return
      if (isOk(reply) && String(reply.data) === '0') {
        toast('交易超时，订单已关闭')
        emit('orderChanged', { shop, order, gone: true })
        return landOn('/packageB/order/order')
      }
    }
    // With `orderList` as the source, `afterPayment` leads whoever gives up a mall or school order
    // back to the page below. An empty cart gives no `productId`.
    await openPay({
      orderId: order_id,
      purchase: shop,
      storeName: orderTitle(order),
      ways: isInTokens(order) ? 'tokens' : 'money',
      totalPrice: order.pay_price,
      source: 'orderList',
      productId: shop === 'school' ? order.cartInfo[0]?.productInfo.id : undefined,
      buys: thingsIn(shop, order.cartInfo),
    })
  }

  const receive = ({ order_id }: OrderRecord) =>
    confirmReceipt(
      () => userTakeOrder({ uni: order_id }),
      async () => isReceived(await renewOrder(shop, order_id)),
      '收货成功，去评价一下吧~',
    )

  async function buyAgain({ order_id, cartInfo }: OrderRecord) {
    const reply = await unlessLeft(orderDetails({ uni: order_id }))
    if (!reply) return
    if (isOk(reply)) {
      // The answer lists ids between commas: three cart lines and "11,12" give 3 - 2 = 1 missing.
      // Zero becomes undefined.
      const missing = cartInfo.length - String(reply.data).split(',').length
      const bought = { buyAgainIds: reply.data, missing: missing || undefined }
      return push(toAddress('/packageB/cart/cart', bought))
    }
    // A lost answer says nothing about the stock, so only a refusal is told as sold out.
    if (isLost(reply)) return toast('网络繁忙')
    const content = '订单中的商品卖光啦！再看看其他商品吧！'
    return ask({ content, confirmText: '我知道了' })
  }

  function open(order: OrderRecord) {
    handOver(`${shop} order`, order)
    return push(toAddress(page, { id: order.order_id }))
  }
  const actions: Partial<Record<OrderAction, (order: OrderRecord) => Promise<unknown>>> = {
    cancel,
    pay,
    receive,
    again: buyAgain,
    open,
    review: open,
    refund: ({ order_id }) =>
      push(toAddress('/packageB/order/orderReturn', { id: order_id, type: shops[shop].orders })),
    follow: order => followParcel('mall', order),
    group: ({ pink_id }) =>
      push(toAddress('/packageB/group/orderDetail', { pageSource: 'orderDetail', id: pink_id })),
  }
  // The key is the order's id without the action, so cancelling and paying the same order count as
  // one. An action missing from the table does nothing.
  return singly(
    async (action: OrderAction, order: OrderRecord) => void (await actions[action]?.(order)),
    (_, { order_id }) => order_id,
  )
}
