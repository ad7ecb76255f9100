import { computed, ref, shallowRef } from 'vue'
import { amountOf, isInTokens, isPlanInTokens, planOfOrder } from '@/api/money'
import { infoOf, isOk, isOn, okReply, partOf, type Reply, withUsual } from '@/api/reply'
import { systemName } from '@/kit/device'
import { toast } from '@/kit/dialogs'
import { keptOrders } from '@/store/keptOrders'
import { launched } from '@/store/launched'
import type { HandedOrder } from '@/store/openPay'
import { useStore } from '@/store/root'
import type { OrderRecord, PointsOrderRecord } from '@/api/shopRecords'
import { moneyText } from '@/ui/texts/moneyText'
import { orderTitle } from '../orderNames'
import { factsOf, thingsIn } from './purchaseFacts'
import { askForPayment, readOrder, stateIn } from './readOrder'

/** The record of an order. Those of the points mall have points beside the money. */
type Bill = Partial<OrderRecord> & Partial<Pick<PointsOrderRecord, 'pay_score' | 'product_info'>>

/** Whether an order is paid in the site's tokens. The shop's record tells, or else the page that sold the goods. */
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
 * What an order costs. The sum that the member has just seen shows at once, but can't be paid before the back end has
 * told its own. A stranger can write a link to the pay page: what it says shows only once the back end knows the order.
 */
export function useBill(order: HandedOrder) {
  const isOwn = !!keptOrders.of(order.orderId)
  const record = shallowRef<Bill>()
  const problem = ref('')

  /** What goods of the points mall cost. */
  const plan = computed(() => {
    const { product_info, ...told } = record.value ?? {}
    return product_info && planOfOrder({ product_info, ...told })
  })
  const inTokens = computed(() => isPaidInTokens(order, (plan.value ?? record.value)?.cash_type, systemName))
  /** The sum of money or tokens; missing until it is known. */
  const total = computed(() => record.value?.pay_price ?? (isOwn ? order.totalPrice : undefined))

  /** The points that the order costs beside the money, in words. */
  const points = computed(() => {
    const { canIntegral, scoreName = '', pointsNum, pointsName } = order
    const integral = amountOf(canIntegral)
    if (integral) return `${integral}${scoreName}`
    const { is_jifen, jifen_num, jifen_name } = plan.value ?? {}
    const due = amountOf(!plan.value ? pointsNum : isOn(is_jifen) ? jifen_num : 0)
    return due ? `${due}${(jifen_name ?? pointsName) || '积分'}` : ''
  })

  const sum = computed(
    () =>
      total.value !== undefined &&
      [moneyText(total.value, inTokens.value), points.value].filter(Boolean).join('+'),
  )

  /** Asks about an order that belongs to no shop. Its price is the one that it was made at. */
  async function askElsewhere(): Promise<Reply<Bill>> {
    const priced = { pay_price: order.totalPrice }
    if (isOwn && order.totalPrice !== undefined) record.value = priced
    await launched
    // The call would send guests to the login page.
    if (isOwn && !useStore().hasLogin) return okReply(priced)
    return partOf(askForPayment(order), told => withUsual(priced, told))
  }

  async function load(): Promise<ReturnType<typeof stateIn>> {
    problem.value = ''
    const seen = total.value
    const reply: Reply<Bill> = await (readOrder(order) ?? askElsewhere())
    if (!isOk(reply) || reply.data.pay_price === undefined) {
      if (!record.value) problem.value = isOk(reply) ? '订单获取失败' : infoOf(reply) || '订单不存在'
      return 'due'
    }
    record.value = reply.data
    const state = stateIn(reply.data)
    // A coupon, for one, may have been used up on another phone.
    const costsMore = seen !== undefined && amountOf(reply.data.pay_price) > amountOf(seen)
    if (state === 'due' && costsMore) toast('订单金额有变化，请核对后再支付')
    // An order that was opened from a list doesn't say what it buys: its record does.
    const { cartInfo } = reply.data
    if (state === 'due' && cartInfo) keptOrders.keep(order, { buys: thingsIn(order.purchase, cartInfo) })
    return state
  }

  return {
    /** Whether the order is known, so that its title and sum may show. */
    isKnown: computed(() => isOwn || !!record.value),
    /** The title, from the shop's record if there is one: a stranger's link could have any title. */
    title: computed(
      () =>
        orderTitle(record.value ?? {}) || record.value?.product_info?.store_name || order.storeName || '商品',
    ),
    total,
    /** The whole price in words. */
    sum,
    inTokens,
    /** Whether the back end has told the sum. */
    isPriced: computed(() => !!record.value),
    problem,
    /** Whether the order can't be paid any more. */
    isClosed: computed(() => keptOrders.stateOf(order.orderId) === 'over'),
    /** What the order buys. */
    buys: computed(() => keptOrders.of(order.orderId)?.buys ?? order.buys),
    load,
    boughtCourse: () => (order.purchase === 'school' ? record.value?.cartInfo?.[0]?.productInfo : undefined),
  }
}
