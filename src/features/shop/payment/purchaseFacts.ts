import { getEvent } from '@/api/activities'
import { isNoForumUser } from '@/api/forums'
import { billForMallOrder } from '@/api/mall'
import { type AppBill, billForApp } from '@/api/payments'
import { billForPointsOrder } from '@/api/pointsMall'
import { isPlanInTokens } from '@/api/money'
import { threadInfo } from '@/api/posts'
import { type Id, isLost, isOk, isOn, lostReply, okReply, partOf, type Reply } from '@/api/reply'
import { getColumnList, getColumnOrder, getCourseItem } from '@/api/school'
import { toAddress } from '@/kit/address'
import { push, switchTab } from '@/kit/navigation'
import type { Address, Route } from '@/kit/route'
import type { Payable, Thing } from '@/store/keptOrders'
import { type DueOrder, type HandedOrder, type Purchase } from '@/store/openPay'
import { returnTo } from '@/store/wayfinding'
import { lineName } from '../orderNames'

/** The ways to leave the pay page: paid in an app, paid with the password, failed in an app, or given up. */
export type Road = 'app' | 'password' | 'failed' | 'left'
/** The page that opens then; missing: back to the page before. */
type Roads = Partial<Record<Road, Address>>

/** A button of the page that opens after a payment. */
export type Step = [text: string, go: () => unknown]

type Owned = boolean | 'partly'
/**
 * Asks whether the member has the thing already, or a part of it. Missing for things that members may want twice. `ownsNone` is for
 * things that can be bought again, but not while a payment for them is on its way.
 */
type Owns = ((order: Payable) => Promise<Reply<Owned>>) | undefined

/** What the pay page has to know of a kind of purchase. */
interface Facts {
  owns: Owns
  /** Whether the purchase is shown only once, right after the payment: until then its order is kept. */
  isShownOnce?: true
  /** The call that makes the bill for WeChat. */
  weixinBill: (key: Id) => Promise<Reply<AppBill>>
  /** Whether the price is in tokens. Only asked when no shop has a record of the order. */
  isInTokens: (order: Pick<HandedOrder, 'ways' | 'isCash' | 'cashType'>) => boolean
  /** The name of the note with a text for the next page. */
  tip?: 'postSendMessage' | 'boxAmaze' | 'luckPaySuccessTip'
  /** What happens to an unpaid order when the member leaves the pay page. */
  whenLeft: 'kept' | 'kept after a question' | 'given up after a question'
  /** `isColumn`: what was bought is a column of the school. */
  roads: (order: DueOrder, isColumn: boolean) => Roads
  steps: (order: Pick<DueOrder, 'orderId' | 'productId' | 'opentype'>) => Step[]
}

const never = () => false
const asOrdered = ({ ways }: Pick<HandedOrder, 'ways'>) => ways === 'tokens'

const billOfOrder = (order_id: Id) => billForApp({ order_id, paytype: 'weixin_app' })
/** For whatever only money buys. */
const inMoney = { weixinBill: billOfOrder, isInTokens: never }
/** For whatever the back end keeps among the mall's orders. */
const fromMall = {
  weixinBill: (uni: Id) => billForMallOrder({ uni, paytype: 'weixin_app' }),
  isInTokens: asOrdered,
}
/** For what is paid in a sheet where it is made, without the pay page. */
const inPlace = {
  weixinBill: (order_id: Id) => billForApp({ order_id, paytype: 'weixin_app', body: '打赏' }),
  isInTokens: asOrdered,
  roads: () => ({}),
}
const ownsNone = async () => okReply(false)

const successPage = ({ orderId, purchase, productId, opentype }: DueOrder) =>
  toAddress('/packageB/pay/pay_success', { midKey: orderId, purchase, productId, opentype })
const roadsTo = (paid: Address, failed: Address, left?: Address): Roads => ({
  app: paid,
  password: paid,
  failed,
  left,
})
/** The page to open, unless the member came from a list: then they go back there. */
const inItsPlace = (address: Address, { source }: DueOrder) => (source === 'orderList' ? undefined : address)

const showOrder = (page: `/${Route}`, id: Id): Step => [
  '查看订单',
  () => returnTo(toAddress(page, { id }), push),
]
const goHome = (go: () => unknown): Step => ['回到首页', go]

async function ownsCourses({ orderId }: Payable): Promise<Reply<Owned>> {
  const order = await getColumnOrder({ uni: orderId })
  if (!isOk(order)) return order
  const courses = await Promise.all(
    order.data.cartInfo.map(({ productInfo: { id, is_column } }) =>
      isOn(is_column) ? getColumnList({ id }) : getCourseItem({ id }),
    ),
  )
  if (courses.some(isLost)) return lostReply
  const owned = courses.map(course => isOk(course) && isOn(course.data.is_set))
  return okReply<Owned>(owned.includes(true) && (owned.includes(false) ? 'partly' : true))
}

/** What holds for a purchase whose row says nothing else. */
const usual = {
  whenLeft: 'kept after a question',
  steps: () => [goHome(() => switchTab('/pages/user/index'))],
} satisfies Partial<Facts>
const facts: Record<Purchase | 'post' | 'tip', Omit<Facts, keyof typeof usual> & Partial<Facts>> = {
  post: {
    ...inPlace,
    owns: ({ id = '' }) => partOf(threadInfo({ thread_id: id }), ({ need_pay }) => !Number(need_pay ?? 0)),
  },
  tip: { ...inPlace, owns: undefined },
  mall: {
    ...fromMall,
    owns: undefined,
    roads(order) {
      const page = toAddress('/packageB/order/detail', { id: order.orderId })
      return roadsTo(successPage(order), page, inItsPlace(page, order))
    },
    steps: ({ orderId }) => [
      showOrder('/packageB/order/detail', orderId),
      goHome(() => switchTab('/pages/mix-mall/index/index')),
    ],
  },
  school: {
    ...fromMall,
    owns: ownsCourses,
    roads(order, isColumn) {
      const page = toAddress('/packageC/columnsOrder/detail', { id: order.orderId })
      return {
        app: toAddress('/packageC/bookShelf/myBuy', { is_column: isColumn ? 1 : 0 }),
        password: successPage(order),
        failed: page,
        left: inItsPlace(page, order),
      }
    },
    steps({ orderId, productId: id, opentype: type }) {
      const course = toAddress('/packageC/columnsDetails/columnsDetails', { id, type })
      const read: Step[] = id ? [['立即阅读', () => returnTo(course)]] : []
      return [showOrder('/packageC/columnsOrder/detail', orderId), ...read]
    },
  },
  points: {
    owns: undefined,
    weixinBill: uni => billForPointsOrder({ uni, paytype: 'weixin_app' }),
    isInTokens: asOrdered,
    whenLeft: 'kept',
    roads(order) {
      const { id, orderId } = order
      const page = id
        ? toAddress('/packageC/points-goods/detail', { id })
        : toAddress('/packageC/points-order/detail', { id: orderId })
      return roadsTo(successPage(order), page)
    },
    steps: ({ orderId }) => [
      showOrder('/packageC/points-order/detail', orderId),
      goHome(() => returnTo('/packageC/points/index')),
    ],
  },
  membership: {
    ...inMoney,
    owns: ownsNone,
    roads(order) {
      const page = toAddress('/packageB/member/member-center', { plan: order.id })
      return { ...roadsTo(page, page), password: successPage(order) }
    },
    steps: () => [goHome(() => returnTo('/packageB/member/member-center'))],
  },
  tokens: {
    ...inMoney,
    owns: undefined,
    roads(order) {
      const page = toAddress('/packageB/wallet/recharge', { plan: order.id })
      return { ...roadsTo(page, page), password: successPage(order) }
    },
  },
  activity: {
    weixinBill: billOfOrder,
    owns: ({ id = '' }) => partOf(getEvent({ id }), ({ is_enroll }) => isOn(is_enroll)),
    isInTokens: ({ ways, isCash, cashType }) =>
      ways === 'money' && isOn(isCash) && isPlanInTokens({ cash_type: cashType }),
    roads(order) {
      const [page, form] = ['/packageC/activity/detail', '/packageC/activity/apply'] as const
      const { id } = order
      return roadsTo(successPage(order), toAddress(page, { id }), inItsPlace(toAddress(form, { id }), order))
    },
    steps: () => [['查看报名', () => push('/packageC/activity/my_activity')]],
  },
  forum: {
    weixinBill: billOfOrder,
    isInTokens: asOrdered,
    owns: ({ joins, fid = '' }) =>
      joins ? partOf(isNoForumUser({ fid }), ({ is_user }) => isOn(is_user)) : ownsNone(),
    roads({ fid }) {
      const page = toAddress('/packageA/forum-detail/index', { fid })
      return roadsTo(page, page, page)
    },
  },
  question: {
    ...fromMall,
    owns: ownsNone,
    tip: 'postSendMessage',
    whenLeft: 'given up after a question',
    roads({ fid }) {
      const page = fid
        ? toAddress('/packageA/forum-detail/normal', { fid })
        : toAddress('/packageA/ucard/ucard', { forumType: 12 })
      return roadsTo(page, page)
    },
  },
  paidAnswer: {
    ...fromMall,
    owns: ({ fid = '' }) =>
      partOf(threadInfo({ thread_id: fid }), ({ answer_user }) => isOn(answer_user?.can_look)),
    whenLeft: 'given up after a question',
    roads({ fid }) {
      const page = toAddress('/packageA/post-page/post-page', { id: fid })
      return roadsTo(page, page)
    },
  },
  box: {
    ...inMoney,
    owns: undefined,
    isShownOnce: true,
    tip: 'boxAmaze',
    whenLeft: 'given up after a question',
    roads({ boxId: id, orderId }) {
      const box = (more?: { orderId: Id }) => toAddress('/packageD/blind-box/detail', { id, ...more })
      return roadsTo(box({ orderId }), box(), box())
    },
  },
  luck: {
    ...inMoney,
    owns: undefined,
    isShownOnce: true,
    tip: 'luckPaySuccessTip',
    whenLeft: 'given up after a question',
    roads({ orderId }) {
      const page = '/packageD/blind-box/luck'
      return roadsTo(toAddress(page, { order_id: orderId }), page, page)
    },
  },
}

const elsewhere = { ...facts.mall, isInTokens: never, steps: usual.steps }
/** The facts about a purchase. Links from outside the app may not say what it is. */
export const factsOf = (purchase: Payable['purchase']): Facts => ({
  ...usual,
  ...(purchase ? facts[purchase] : elsewhere),
})

/** What an order of the mall or the school buys, line by line. Drafts may have no ids: then the names tell. */
export const thingsIn = (purchase: Payable['purchase'], lines: Line[]) =>
  lines.map((line): Thing => `${purchase ?? 'mall'} ${line.productInfo.id ?? lineName(line)}`)
type Line = Parameters<typeof lineName>[0] & { productInfo: { id?: Id } }
