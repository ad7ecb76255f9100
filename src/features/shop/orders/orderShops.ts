import { cancelColumnOrder, getColumnOrder, getColumnOrderList } from '@/api/school'
import { cancelOrder, getOrder, getUserOrderList, userTakeOrder } from '@/api/mall'
import type { Numeric } from '@/api/records'
import { isOn } from '@/api/reply'
import type { OrderRecord } from '@/api/shopRecords'
import type { MoneyShop } from '@/api/shops'
import { fullPages } from '@/ui/lists/usePagedList'

interface OrderTab {
  id: number
  name: string
  /** Shows only orders in this state; missing: all. */
  state?: Numeric
}

/** Orders of the mall and the school are alike, but each shop has its own calls and pages. */
export const orderShops = {
  mall: {
    list: getUserOrderList,
    one: getOrder,
    cancel: cancelOrder,
    receive: userTakeOrder,
    page: '/packageB/order/detail' as const,
    review: '/packageB/evaluate/add' as const,
    tabs: [
      { id: 0, name: '全部' },
      { id: 1, name: '待付款', state: 0 },
      { id: 2, name: '待发货', state: 1 },
      { id: 3, name: '待收货', state: 2 },
      { id: 4, name: '待评价', state: 3 },
      { id: 5, name: '已完成', state: 4 },
    ] satisfies OrderTab[] as OrderTab[],
    /** Whether a courier brings it. */
    isCarried: ({ no_delivery }: OrderRecord) => !isOn(no_delivery),
  },
  school: {
    list: getColumnOrderList,
    one: getColumnOrder,
    cancel: cancelColumnOrder,
    receive: userTakeOrder,
    page: '/packageC/columnsOrder/detail' as const,
    review: '/packageC/columnsEvaluate/add' as const,
    tabs: [
      { id: 0, name: '全部' },
      { id: 1, name: '待付款', state: 0 },
      { id: 2, name: '待评价', state: 3 },
      { id: 3, name: '已完成', state: 4 },
    ] satisfies OrderTab[] as OrderTab[],
    isCarried: ({ no_delivery }: OrderRecord) => Number(no_delivery ?? 1) !== 0,
  },
}

/** One page of the member's orders, without those that hold no goods. */
export async function loadOrders(shop: MoneyShop, page: number, type?: Numeric) {
  const limit = 10
  const found = fullPages(await orderShops[shop].list({ page, limit, type }), limit)
  return 'items' in found
    ? { ...found, items: found.items.filter(({ cartInfo }) => cartInfo?.length) }
    : found
}
