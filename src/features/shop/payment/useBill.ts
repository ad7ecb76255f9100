import { computed, ref, shallowRef } from 'vue'
import { amountOf, isInTokens, isPlanInTokens } from '@/api/money'
import { infoOf, isOk, okReply, type Reply, withUsual } from '@/api/reply'
import { systemName } from '@/kit/device'
import { keptOrders } from '@/store/keptOrders'
import { launched } from '@/store/launched'
import type { HandedOrder } from '@/store/openPay'
import { useStore } from '@/store/root'
import type { OrderRecord, PointsOrderRecord } from '@/api/shopRecords'
import { moneyText } from '@/ui/texts/moneyText'
import { titleOf } from '../orders'
import { factsOf, thingsIn } from './purchases'
import { askForPayment, type PaymentState, readOrder, stateIn } from './readOrder'

/** The points mall has a sum of points beside that of money. */
type Bill = Partial<OrderRecord> & Partial<Pick<PointsOrderRecord, 'pay_score' | 'product_info'>>

/** Whether an order is paid in the site's tokens. A shop's own record knows it better than the page that sold it. */
export function isPaidInTokens(
  order: HandedOrder,
  cash_type: OrderRecord['cash_type'] | undefined,
  system: string,
) {
  if (cash_type === undefined) return factsOf(order.purchase).isInTokens(order)
  return order.purchase === 'school'
    ? system === 'ios' || isInTokens({ cash_type })
    : isPlanInTokens({ cash_type })
}

/**
 * What an order comes to. The sum that the member has just seen stands there at once; nobody pays before the back end
 * has told its own. Anybody can write a link to the pay page: what stands in theirs is shown only when the back end
 * knows the order as the member's.
 */
export function useBill(order: HandedOrder) {
  const isOwn = !!keptOrders.of(order.orderId)
  const record = shallowRef<Bill>()
  const problem = ref('')
  const isClosed = ref(false)

  const inTokens = computed(() => isPaidInTokens(order, record.value?.cash_type, systemName))
  /** Of money or tokens; missing until it is known. */
  const total = computed(() => record.value?.pay_price ?? (isOwn ? order.totalPrice : undefined))

  /** Points that belong to the price beside the money. */
  const points = computed(() => {
    const { canIntegral, scoreName = '', pointsNum, pointsName } = order
    const integral = amountOf(canIntegral)
    if (integral) return `${integral}${scoreName}`
    const due = amountOf(record.value?.pay_score ?? pointsNum)
    return pointsName && due ? `${due}${pointsName}` : ''
  })

  const sum = computed(
    () =>
      total.value !== undefined &&
      [moneyText(total.value, inTokens.value), points.value].filter(Boolean).join('+'),
  )

  /** Of what no shop has sold the price is the one that the order was made at. */
  async function askElsewhere(): Promise<Reply<Bill>> {
    const priced = { pay_price: order.totalPrice ?? 0 }
    if (isOwn) record.value = priced
    await launched
    // Guests would be sent to the login page.
    if (isOwn && !useStore().hasLogin) return okReply(priced)
    const reply = await askForPayment(order)
    return isOk(reply) ? okReply(withUsual(priced, reply.data)) : reply
  }

  async function load(): Promise<PaymentState> {
    problem.value = ''
    const reply: Reply<Bill> = await (readOrder(order) ?? askElsewhere())
    if (!isOk(reply) || reply.data.pay_price === undefined) {
      if (!record.value) problem.value = isOk(reply) ? '订单获取失败' : infoOf(reply) || '订单不存在'
      return 'due'
    }
    record.value = reply.data
    const state = stateIn(reply.data)
    if (state === 'over') keptOrders.forget(order.orderId)
    // Whoever has opened it from a list doesn't say what it buys.
    const { cartInfo } = reply.data
    if (state === 'due' && cartInfo) keptOrders.keep(order, { buys: thingsIn(order.purchase, cartInfo) })
    isClosed.value = state === 'over'
    return state
  }

  return {
    /** What the order says of itself may be shown. */
    isKnown: computed(() => isOwn || !!record.value),
    /** Anybody can write a link with a title of their own: a shop's record knows what was sold. */
    title: computed(
      () =>
        titleOf(record.value ?? {}) || record.value?.product_info?.store_name || order.storeName || '商品',
    ),
    total,
    /** In words. */
    sum,
    inTokens,
    /** The sum is the back end's. */
    isPriced: computed(() => !!record.value),
    problem,
    /** Nobody takes money for it any more. */
    isClosed,
    load,
    boughtCourse: () => (order.purchase === 'school' ? record.value?.cartInfo?.[0]?.productInfo : undefined),
  }
}
