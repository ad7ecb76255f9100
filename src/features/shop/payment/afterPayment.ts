import { toAddress } from '@/kit/address'
import { type DueOrder, type Purchase, wordFor } from '@/store/openPay'

/** How the pay page is left: paid in a payment app, paid with the password, not paid by the app, or given up. */
export type Road = 'app' | 'password' | 'failed' | 'left'

/** Where the pay page leads; nothing: back to the page below. `isColumn`: what was bought is a column of the school. */
export function afterPayment(
  { orderId, purchase, source, fid, id, boxId, productId, opentype }: DueOrder,
  road: Road,
  isColumn = false,
): string | undefined {
  const isPaid = road === 'app' || road === 'password'
  const type = wordFor(purchase)
  const done = toAddress('/packageB/pay/pay_success', { midKey: orderId, type, productId, opentype })
  const order = toAddress('/packageB/order/detail', { id: orderId })
  const courseOrder = toAddress('/packageC/columnsOrder/detail', { id: orderId })
  /** The list where it was opened lies below. */
  const unlessListed = (address: string) => (source === 'orderList' ? undefined : address)

  const always = (address: string) => ({ app: address, password: address, failed: address, left: address })
  const unlessLeft = (address: string) => ({ ...always(address), left: undefined })
  const whenPaid = { app: done, password: done }

  const roads: Record<Purchase, Record<Road, string | undefined>> = {
    mall: { ...whenPaid, failed: order, left: unlessListed(order) },
    school: {
      app: toAddress('/packageC/bookShelf/myBuy', { is_column: isColumn ? 1 : 0 }),
      password: done,
      failed: courseOrder,
      left: unlessListed(courseOrder),
    },
    points: { ...whenPaid, failed: toAddress('/packageC/points-goods/detail', { id }), left: undefined },
    activity: {
      ...whenPaid,
      failed: toAddress('/packageC/activity/detail', { id }),
      left: unlessListed(toAddress('/packageC/activity/apply', { id })),
    },
    membership: { ...unlessLeft(toAddress('/packageB/member/member-center', { plan: id })), password: done },
    tokens: { ...unlessLeft(toAddress('/packageB/wallet/recharge', { plan: id })), password: done },
    question: unlessLeft(
      fid
        ? toAddress('/packageA/forum-detail/normal', { fid })
        : toAddress('/packageA/ucard/ucard', { forumType: 12 }),
    ),
    answers: unlessLeft(toAddress('/packageA/post-page/post-page', { id: fid })),
    forum: always(toAddress('/packageA/forum-detail/index', { fid })),
    box: always(
      toAddress('/packageD/blind-box/detail', { id: boxId, orderId: isPaid ? orderId : undefined }),
    ),
    luck: always(toAddress('/packageD/blind-box/luck', { order_id: isPaid ? orderId : undefined })),
  }
  // Pages outside this app don't always say what they sell.
  return roads[purchase ?? 'mall'][road]
}
