import { computed, ref, shallowRef } from 'vue'
import { aesEncrypt } from '@/api/cipher'
import {
  cacheOrder,
  type CourseDraft,
  createCourseOrder,
  deliverCourses,
  getColumnOrder,
  getUserCouponOrder,
} from '@/api/school'
import { amountOf, sumOf } from '@/api/money'
import { type Id, infoOf, isLost, isOk } from '@/api/reply'
import { amountDue, sentOrder, takenOff } from '@/features/shop/checkout'
import { payOrder, tellNoResult } from '@/features/shop/payment'
import { toAddress } from '@/kit/address'
import { systemName } from '@/kit/device'
import { toast } from '@/kit/dialogs'
import { redirect } from '@/kit/navigation'
import { usePage } from '@/kit/page'
import { emit } from '@/store/events'
import { keptRecords } from '@/store/keptWriting'
import { launched } from '@/store/launched'
import { openPay, type DueOrder } from '@/store/openPay'
import { useStore } from '@/store/root'
import { answered } from '@/ui/answered'
import { ifKnown, useAnswer } from '@/ui/useAnswer'
import { useGoingOn } from '@/ui/useGoingOn'

const undelivered = 'courses to deliver'

/** Free courses come once they are asked for: again later, if there was no answer. */
export async function deliver(...more: Id[]) {
  const ids = [...(keptRecords.get<{ ids: Id[] }>(undelivered)?.ids ?? []), ...more]
  if (!ids.length) return
  keptRecords.put(undelivered, { ids })
  const replies = await Promise.all(ids.map(id => deliverCourses({ id })))
  const left = ids.filter((_, place) => {
    const reply = replies[place]
    return reply && isLost(reply)
  })
  if (left.length) keptRecords.put(undelivered, { ids: left })
  else keptRecords.drop(undelivered)
}

/** Courses about to become an order. */
export function useCourseOrder() {
  const { ids = '', cashtype, productid, opentype } = usePage().query
  const store = useStore()
  const goOn = useGoingOn()
  const isIos = systemName === 'ios'

  const draft = shallowRef<CourseDraft>()
  const couponId = ref<Id>()
  const problem = ref('')
  const lines = computed(() => draft.value?.cartInfo ?? [])
  const total = computed(() => sumOf(...lines.value.map(({ truePrice }) => truePrice)))

  const coupons = useAnswer(() => takenOff(getUserCouponOrder({ totalPrice: total.value }), []))
  const sent = sentOrder(ids, createCourseOrder)

  async function load() {
    problem.value = ''
    await launched
    const reply = await cacheOrder({ cartId: ids })
    if (!isOk(reply) || !reply.data.cartInfo?.length) {
      const made = !isLost(reply) && (await sent.find())
      if (made) return pay(made)
      return void (problem.value = (!isOk(reply) && infoOf(reply)) || '订单中没有课程')
    }
    draft.value = reply.data
    void coupons.renew()
  }
  void load()

  const coupon = computed(() => ifKnown(coupons.now, []).find(({ id }) => id === couponId.value))
  const due = computed(() =>
    amountDue({ total: total.value, coupon: coupon.value, discount: draft.value?.priceGroup?.vipPrice }, 0),
  )

  /** Nothing more is ordered here. */
  let isOver = false
  async function settleFree(orderId: Id) {
    const { outcome, info } = await answered(payOrder({ orderId, purchase: 'school' }, 'zero'))
    if (outcome === 'unknown') return tellNoResult()
    if (outcome !== 'done') return toast(info)
    isOver = true
    toast('支付成功')
    await deliver(orderId)
    emit('paid', {})
    void store.getGoodsNum()
    const is_column = lines.value[0]?.productInfo.is_column
    await goOn(() => redirect(toAddress('/packageC/bookShelf/myBuy', { is_column })), { after: 1000 })
  }

  /** What this page has reckoned isn't what the back end takes. */
  async function isFree(orderId: Id) {
    if (due.value) return false
    const reply = await answered(getColumnOrder({ uni: orderId }))
    return !isOk(reply) || !amountOf(reply.data.pay_price)
  }

  async function pay(made: Pick<DueOrder, 'orderId' | 'midKey' | 'storeName'>) {
    if (await isFree(made.orderId)) return settleFree(made.orderId)
    isOver = true
    const inTokens = isIos || cashtype === '0' || cashtype === ''
    goOn(() => {
      sent.forget()
      return openPay(
        { ...made, purchase: 'school', ways: inTokens ? 'tokens' : 'money', opentype, productId: productid },
        { replace: true },
      )
    })
  }

  /** The same key gives the same order, however often it is sent. */
  async function order() {
    if (!draft.value || isOver) return
    const fields = {
      midkey: aesEncrypt(draft.value.orderKey),
      addressId: 0 as const,
      couponId: couponId.value ?? 0,
      mark: '' as const,
      useIntegral: 0 as const,
      is_zg: 1 as const,
    }
    const [first, ...more] = lines.value
    const name = first?.productInfo.storeName ?? first?.productInfo.name ?? ''
    const storeName = name + (more.length ? '等' : '')
    const { reply, made } = await answered(sent.send({ fields, storeName }))
    if (!made) return toast(infoOf(reply) || '下单失败')
    emit('refreshCartList', undefined)
    await pay(made)
  }

  return { lines, draft, problem, load, coupons, coupon, couponId, total, due, order, isIos }
}
