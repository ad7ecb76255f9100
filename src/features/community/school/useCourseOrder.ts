/*
 * Turns the courses named in the page's address into an order and takes it to payment. Loading
 * fetches the draft first and then the coupons that suit its total; the amount due follows from
 * the draft and the chosen coupon. Ordering sends the draft's key and then parts in two: an order
 * without a price is settled here and its courses are asked for, any other is handed to the
 * payment sheet. Once either way has succeeded, this page orders nothing more.
 */
import { computed, ref, shallowRef } from 'vue'
import { aesEncrypt } from '@/api/cipher'
import {
  cacheOrder,
  type CourseDraft,
  createCourseOrder,
  deliverCourses,
  getColumnOrder,
  getUserCouponOrder,
} from '@/api/columnapi'
import type { OwnCoupon } from '@/api/ebapi'
import { amountOf, sumOf } from '@/api/money'
import { type Id, infoOf, isLost, isOk } from '@/api/reply'
import { amountDue } from '@/features/shop/checkout'
import { payOrder, tellNoResult } from '@/features/shop/payment'
import { toAddress } from '@/kit/address'
import { systemName } from '@/kit/device'
import { toast } from '@/kit/dialogs'
import { redirect } from '@/kit/navigation'
import { usePage } from '@/kit/page'
import { emit } from '@/store/events'
import { keptRecords } from '@/store/keptWriting'
import { launched } from '@/store/launched'
import { openPay } from '@/store/openPay'
import { useStore } from '@/store/root'
import { answered } from '@/ui/answered'
import { useGoingOn } from '@/ui/useGoingOn'

const undelivered = 'courses to deliver'

/** Free courses come once they are asked for: again later, if there was no answer. */
export async function deliver(...more: Id[]) {
  // Ids left from earlier tries go along with the new ones. They are stored before the calls, so
  // closing the app midway loses none. With 5 kept and 7 added, both are asked for; if just the
  // answer for 7 is lost, 7 alone stays.
  const ids = [...(keptRecords.get<{ ids: Id[] }>(undelivered)?.ids ?? []), ...more]
  if (!ids.length) return
  keptRecords.put(undelivered, { ids })
  const replies = await Promise.all(ids.map(id => deliverCourses({ id })))
  // Only a lost answer is worth another try. A refusal is an answer too, so its id is dropped.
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
  const coupons = shallowRef<OwnCoupon[]>([])
  const couponId = ref<Id>()
  const problem = ref('')
  const lines = computed(() => draft.value?.cartInfo ?? [])
  const total = computed(() => sumOf(...lines.value.map(({ truePrice }) => truePrice)))

  async function load() {
    problem.value = ''
    await launched
    const reply = await cacheOrder({ cartId: ids })
    // A good answer without courses counts as a failure as well, and gets the fixed text, as it
    // brings no reason of its own.
    if (!isOk(reply) || !reply.data.cartInfo?.length)
      return void (problem.value = (!isOk(reply) && infoOf(reply)) || '订单中没有课程')
    draft.value = reply.data
    // The total is computed from the draft, so the draft has to be set before this call.
    const usable = await getUserCouponOrder({ totalPrice: total.value })
    if (isOk(usable)) coupons.value = usable.data
  }
  void load()

  const coupon = computed(() => coupons.value.find(({ id }) => id === couponId.value))
  const due = computed(() =>
    amountDue({ total: total.value, coupon: coupon.value, discount: draft.value?.priceGroup?.vipPrice }, 0),
  )

  /** Nothing more is ordered here. */
  let isOver = false
  async function settleFree(orderId: Id) {
    const { outcome, info } = await answered(payOrder({ orderId, type: 'book' }, 'zero'))
    // With the outcome unknown or refused, `isOver` stays false and the member can order again.
    if (outcome === 'unknown') return tellNoResult()
    if (outcome !== 'done') return toast(info)
    isOver = true
    toast('支付成功')
    await deliver(orderId)
    void store.getGoodsNum()
    const is_column = lines.value[0]?.productInfo.is_column
    await new Promise(resolve => setTimeout(resolve, 1000))
    goOn(() => redirect(toAddress('/packageC/bookShelf/myBuy', { is_column })))
  }

  /** What this page has reckoned isn't what the back end takes. */
  async function isFree(orderId: Id) {
    // A price above zero settles the question without a call. At zero the back end's price
    // decides; if that answer fails, the zero reckoned here stands.
    if (due.value) return false
    const reply = await answered(getColumnOrder({ uni: orderId }))
    return !isOk(reply) || !amountOf(reply.data.pay_price)
  }

  /** The same key gives the same order, however often it is sent. */
  async function order() {
    if (!draft.value || isOver) return
    const reply = await answered(
      createCourseOrder({
        midkey: aesEncrypt(draft.value.orderKey),
        addressId: 0,
        couponId: couponId.value ?? 0,
        mark: '',
        useIntegral: 0,
        is_zg: 1,
      }),
    )
    const { orderId, midkey } = (isOk(reply) && reply.data.result) || {}
    if (!orderId) return toast(infoOf(reply) || '下单失败')
    // The order exists from here on, paid or not, so the cart is told before any payment starts.
    emit('refreshCartList', undefined)
    if (await isFree(orderId)) return settleFree(orderId)
    isOver = true
    const [first, ...more] = lines.value
    const name = first?.productInfo.storeName ?? first?.productInfo.name ?? ''
    // An empty `cashtype` and a missing one differ: off iOS, '' or '0' gives type 3, while
    // undefined gives 4. On iOS it is 3 in each case.
    const inTokens = isIos || cashtype === '0' || cashtype === ''
    goOn(() =>
      openPay(
        {
          orderId,
          midKey: midkey,
          type: 'book',
          storeName: name + (more.length ? '等' : ''),
          isType: inTokens ? 3 : 4,
          opentype,
          productId: productid,
          toPage: 2,
        },
        { replace: true },
      ),
    )
  }

  return { lines, draft, problem, load, coupons, coupon, couponId, total, due, order, isIos }
}
