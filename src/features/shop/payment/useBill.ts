import { computed, ref, shallowRef } from 'vue'
import { amountOf, type Money } from '@/api/money'
import { isOk, isOn, reasonOf } from '@/api/reply'
import { systemName } from '@/kit/device'
import { useInit } from '@/store/init'
import { launched } from '@/store/launched'
import type { HandedOrder } from '@/store/openPay'
import { useStore } from '@/store/root'
import type { OrderRecord } from '@/api/shopRecords'
import { askIfPaid, readOrder } from './readOrder'

const pricedByWay: HandedOrder['purchase'][] = ['forum', 'question', 'answers', 'school']

/** Whether an order is paid in the site's tokens. A shop's own record knows it better than the page that sold it. */
export function isInTokens(
  { purchase, ways, isCash, cashType }: HandedOrder,
  cash_type: OrderRecord['cash_type'] | undefined,
  system: string,
) {
  if (cash_type !== undefined && purchase !== 'school') return Number(cash_type) === 2
  if (cash_type !== undefined) return system === 'ios' || Number(cash_type) !== 1
  if (purchase === 'activity') return ways === 'money' && isOn(isCash) && Number(cashType) === 2
  return ways === 'tokens' && pricedByWay.includes(purchase)
}

/** What an order comes to. Shops are asked for it: until they have answered, nobody knows. */
export function useBill(order: HandedOrder) {
  const init = useInit()
  const record = shallowRef<Partial<OrderRecord>>()
  const problem = ref('')

  const inTokens = computed(() => isInTokens(order, record.value?.cash_type, systemName))
  const total = computed<Money | undefined>(() => {
    if (!record.value) return
    const unit = inTokens.value ? (init.config.token_name ?? '') : '￥'
    return { amount: amountOf(record.value.pay_price), unit }
  })

  /** Tells whether it has been paid already. */
  async function load() {
    const asked = readOrder(order)
    if (!asked) {
      record.value = { pay_price: order.totalPrice }
      await launched
      // Guests would be sent to the login page.
      return useStore().hasLogin && !!(await askIfPaid(order))
    }
    problem.value = ''
    const reply = await asked
    if (isOk(reply) && reply.data.pay_price !== undefined) record.value = reply.data
    else if (!record.value) problem.value = isOk(reply) ? '订单获取失败' : reasonOf(reply)
    return isOk(reply) && isOn(reply.data.paid)
  }

  return {
    total,
    inTokens,
    problem,
    load,
    boughtCourse: () => (order.purchase === 'school' ? record.value?.cartInfo?.[0]?.productInfo : undefined),
  }
}
