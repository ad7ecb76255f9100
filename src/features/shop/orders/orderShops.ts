import { cancelColumnOrder, getColumnOrderList } from '@/api/school'
import { cancelOrder, getUserOrderList } from '@/api/mall'

const stateNames = ['待付款', '待发货', '待收货', '待评价', '已完成']
/** All orders, and those in each of these states. */
const tabsFor = (...states: number[]) => [
  { id: 0, name: '全部', state: undefined },
  ...states.map((state, place) => ({ id: place + 1, name: stateNames[state] ?? '', state })),
]

/** Orders of the mall and the school are alike, but each shop has its own calls and pages. */
export const orderShops = {
  mall: {
    list: getUserOrderList,
    cancel: cancelOrder,
    page: '/packageB/order/detail',
    review: '/packageB/evaluate/add',
    tabs: tabsFor(0, 1, 2, 3, 4),
  },
  school: {
    list: getColumnOrderList,
    cancel: cancelColumnOrder,
    page: '/packageC/columnsOrder/detail',
    review: '/packageC/columnsEvaluate/add',
    tabs: tabsFor(0, 3, 4),
  },
} as const
