import { toAddress } from '@/kit/address'
import { type DueOrder, wordFor } from '@/store/openPay'

/** How the pay page is left: paid in a payment app, paid with the password, not paid by the app, or given up. */
export type Road = 'app' | 'password' | 'failed' | 'left'

/** Where the pay page leads; nothing: back to the page below. `isColumn`: what was bought is a column of the school. */
export function afterPayment(
  { orderId, purchase, source, fid, id, boxId, productId, opentype }: DueOrder,
  road: Road,
  isColumn = false,
): string | undefined {
  const isPaid = road === 'app' || road === 'password'
  const order = { id: orderId }
  // These get back to where they began, however it ends.
  if (purchase === 'forum') return toAddress('/packageA/forum-detail/index', { fid })
  if (purchase === 'box')
    return toAddress('/packageD/blind-box/detail', { id: boxId, orderId: isPaid ? orderId : undefined })
  if (purchase === 'luck')
    return toAddress('/packageD/blind-box/luck', { order_id: isPaid ? orderId : undefined })

  if (road === 'left') {
    if (source === 'orderList' || purchase === 'points' || purchase === 'question' || purchase === 'answers')
      return
    if (purchase === 'school') return toAddress('/packageC/columnsOrder/detail', order)
    return purchase === 'activity'
      ? toAddress('/packageC/activity/apply', { id })
      : toAddress('/packageB/order/detail', order)
  }
  if (purchase === 'question')
    return fid
      ? toAddress('/packageA/forum-detail/normal', { fid })
      : toAddress('/packageA/ucard/ucard', { forumType: 12 })
  if (purchase === 'answers') return toAddress('/packageA/post-page/post-page', { id: fid })

  if (road !== 'password') {
    if (purchase === 'school')
      return isPaid
        ? toAddress('/packageC/bookShelf/myBuy', { is_column: isColumn ? 1 : 0 })
        : toAddress('/packageC/columnsOrder/detail', order)
    if (purchase === 'membership') return toAddress('/packageB/member/member-center', { plan: id })
    if (purchase === 'tokens') return toAddress('/packageB/wallet/recharge', { plan: id })
  }
  if (isPaid)
    return toAddress('/packageB/pay/pay_success', {
      midKey: orderId,
      type: wordFor(purchase),
      productId,
      opentype,
    })
  if (purchase === 'points') return toAddress('/packageC/points-goods/detail', { id })
  if (purchase === 'activity') return toAddress('/packageC/activity/detail', { id })
  return toAddress('/packageB/order/detail', order)
}
