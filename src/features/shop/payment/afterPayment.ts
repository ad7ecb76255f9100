import { toAddress } from '@/kit/address'
import type { OrderObject } from '@/store/openPay'

/** How the pay page is left: paid in a payment app, paid with the password, not paid by the app, or given up. */
export type Road = 'app' | 'password' | 'failed' | 'left'

/** Where the pay page leads; nothing: back to the page below. `isColumn`: what was bought is a column of the school. */
export function afterPayment(
  { orderId, type, toPage, source, fid, id, boxId, productId, opentype }: OrderObject,
  road: Road,
  isColumn = false,
): string | undefined {
  const isPaid = road === 'app' || road === 'password'
  const order = { id: orderId }
  // These get back to where they began, however it ends.
  if (toPage === 10) return toAddress('/packageA/forum-detail/index', { fid })
  if (toPage === 20)
    return toAddress('/packageD/blind-box/detail', { id: boxId, orderId: isPaid ? orderId : undefined })
  if (toPage === 21) return toAddress('/packageD/blind-box/luck', { order_id: isPaid ? orderId : undefined })

  if (road === 'left') {
    if (source === 'orderList' || toPage === 1 || toPage === 12 || toPage === 13) return
    if (toPage === 2) return toAddress('/packageC/columnsOrder/detail', order)
    return toPage === 4
      ? toAddress('/packageC/activity/apply', { id })
      : toAddress('/packageB/order/detail', order)
  }
  if (toPage === 12)
    return fid
      ? toAddress('/packageA/forum-detail/normal', { fid })
      : toAddress('/packageA/ucard/ucard', { forumType: 12 })
  if (toPage === 13) return toAddress('/packageA/post-page/post-page', { id: fid })

  if (road !== 'password') {
    if (type === 'book')
      return isPaid
        ? toAddress('/packageC/bookShelf/myBuy', { is_column: isColumn ? 1 : 0 })
        : toAddress('/packageC/columnsOrder/detail', order)
    if (type === 'member') return '/packageB/member/member-center'
    if (toPage === 9) return '/packageB/wallet/recharge'
  }
  if (isPaid) return toAddress('/packageB/pay/pay_success', { midKey: orderId, type, productId, opentype })
  if (type === 'points') return toAddress('/packageC/points-goods/detail', { id })
  if (type === 'event') return toAddress('/packageC/activity/detail', { id })
  return toAddress('/packageB/order/detail', order)
}
