/*
 * Turns a notice's route into a page and opens it. The table gives each known route a page, the
 * name under which the notice's link_id goes into the address, and fields that are the same for
 * each notice of that route. The lookup comes first, and a route outside the table ends the call
 * without any navigation.
 */
import type { SystemNotice } from '@/api/notices'
import { toAddress } from '@/kit/address'
import type { Route } from '@/kit/route'
import { routerTo } from '@/store/wayfinding'

const post = '/packageA/post-page/post-page'

/** The pages that notices open, by the notice's route, and the name of the id in their address. */
const targets: Record<string, [page: `/${Route}`, id?: string, more?: Record<string, number>]> = {
  withdrawal: ['/packageB/wallet/withdraw_plan', 'order_id', { type: 5 }],
  shop_detail: ['/packageB/order/detail', 'id'],
  thread: [post, 'id'],
  reply: [post, 'id'],
  store_order: ['/packageB/order/detail', 'id'],
  store_order_zg: ['/packageC/columnsOrder/detail', 'id'],
  shop_order: ['/packageC/points-record/index'],
  promotion_center: ['/packageB/promotion-center/index'],
  my: ['/pages/user/index'],
  promotion_order: ['/packageB/promotion-center/order-detail'],
  certification_details: ['/packageC/renzheng/detail', 'id'],
  cash_out: ['/packageB/promotion-center/cash-record'],
  promotion_team: ['/packageB/promotion-center/my-team'],
  column_details: ['/packageC/columnsDetails/columnsDetails', 'id'],
  qiandao: ['/user/sign-in/sign-in'],
  score_log: ['/packageC/points/my-points'],
  thread_apply: ['/user/admin/review'],
  user_apply: ['/user/admin/apply-user'],
  forum: ['/packageA/forum-detail/index', 'fid'],
  contact_customer_service: ['/packageA/set/contact'],
  apply: ['/user/admin/apply-user'],
  question_detail: [post, 'id'],
  answer_detail: ['/packageB/question/user-answer', 'answerId'],
  box_order: ['/packageD/blind-box/order-detail', 'orderId'],
  loot_order: ['/packageD/blind-box/order-luck-detail', 'orderId'],
  loot_open: ['/packageD/blind-box/gem-detail', 'id'],
  loot_back: ['/packageD/blind-box/my-lucky'],
}

/** Opens what a notice is about, if the app knows its route. */
export async function openNoticeLink({ route = '', link_id }: SystemNotice) {
  // A plain lookup would also find what objects inherit: the route "constructor" would give a
  // function, and taking it apart as a list would throw.
  const target = Object.hasOwn(targets, route) ? targets[route] : undefined
  if (!target) return
  const [page, id, more] = target
  // A withdrawal with link_id 7 gives order_id 7 and type 5. Where the table names no id, as for
  // shop_order, the link_id is dropped, since spreading undefined adds nothing.
  await routerTo({ url: toAddress(page, { ...(id && { [id]: link_id }), ...more }) })
}
