/*
 * Turns the chosen courses into an order and leads it to payment. A draft from the back end gives
 * the lines, their sum decides which coupons are asked for, and coupon and discount lead to the
 * amount due. `order` checks the lines, lets `make` create the order once, and hands it to `pay`,
 * which either settles an order that costs nothing or opens the payment page. `isOver` is shared
 * by these steps and stops later taps.
 */
import { computed } from 'vue'
import { aesEncrypt } from '@/api/cipher'
import {
  cacheOrder,
  type CourseDraft,
  createCourseOrder,
  getColumnOrder,
  getUserCouponOrder,
} from '@/api/school'
import { amountOf, isInTokens, sumOf } from '@/api/money'
import { infoOf, isOk, isSameId } from '@/api/reply'
import { amountDue, type MadeOrder, takenOff, useDraft } from '@/features/shop/checkout'
import { orderTitle } from '@/features/shop/orderNames'
import { isRefused, orderOnce, payOrder, tellNoResult, thingsIn } from '@/features/shop/payment'
import { toAddress } from '@/kit/address'
import { toast } from '@/kit/dialogs'
import { redirect } from '@/kit/navigation'
import { usePage } from '@/kit/page'
import { emit } from '@/store/events'
import type { Thing } from '@/store/keptOrders'
import { openPay } from '@/store/openPay'
import { useStore } from '@/store/root'
import { useTextInAddress } from '@/ui/inAddress'
import { unlessLeft } from '@/ui/unlessLeft'
import { withSpinner } from '@/ui/withSpinner'
import { ifKnown, useQuery } from '@/ui/useQuery'
import { useGoingOn } from '@/ui/useGoingOn'
import { whyApart } from './courseRules'

/** An order of courses that is about to be made. */
export function useCourseOrder() {
  const { ids = '', productid, opentype } = usePage().query
  const store = useStore()
  const goOn = useGoingOn()

  // Kept in the address, so the choice is still there after a reload.
  const couponId = useTextInAddress('coupon')
  const { answer, draft, send, forget } = useDraft(`courses ordered ${ids}`, {
    load: () => cacheOrder({ cartId: ids }),
    create: (fields: Parameters<typeof createCourseOrder>[0]) => createCourseOrder(fields),
    found: made => pay(made),
  })
  const lines = computed(() => draft.value?.cartInfo ?? [])
  // The first line speaks for all of them: `order` refuses lines with different kinds of money.
  const inTokens = computed(() => isInTokens(lines.value[0]?.productInfo))
  const total = computed(() => sumOf(...lines.value.map(({ truePrice }) => truePrice)))

  // Without the draft there are no lines, and coupons would be asked for with the sum of nothing.
  const coupons = useQuery(() => takenOff(getUserCouponOrder({ totalPrice: total.value }), []), {
    when: () => draft.value,
  })
  // An id in the address that isn't among the coupons on offer finds nothing: the order is then
  // reckoned without a coupon and sent with `couponId` 0.
  const coupon = computed(() => ifKnown(coupons.now, []).find(({ id }) => isSameId(id, couponId.value)))
  const due = computed(() =>
    amountDue({ total: total.value, coupon: coupon.value, discount: draft.value?.priceGroup?.vipPrice }, 0),
  )

  /** The order is done: a later tap orders nothing more. */
  let isOver = false
  async function finish() {
    isOver = true
    // The count is refreshed on the side; the redirect doesn't wait for it.
    void store.getGoodsNum()
    const is_column = lines.value[0]?.productInfo.is_column
    await goOn(() => redirect(toAddress('/packageC/bookShelf/myBuy', { is_column })), { after: 1000 })
  }

  async function pay(made: MadeOrder): Promise<unknown> {
    const order = { ...made, purchase: 'school' } as const
    // Whether the order costs nothing is decided by the back end, not by the sum of this page.
    const bill = !due.value && (await unlessLeft(getColumnOrder({ uni: order.orderId })))
    // The reader has left the page while the bill was on its way, so nothing is paid or opened.
    if (!due.value && !bill) return
    // A bill with a price above 0 skips this block and goes to the payment page, although this
    // page reckoned 0. A bill of 0, or one that couldn't be read, is tried as a payment of
    // nothing.
    if (bill && !(isOk(bill) && amountOf(bill.data.pay_price))) {
      const payment = await withSpinner(payOrder(order, 'zero'))
      // Neither this case nor a refusal sets `isOver`, so the reader can tap again.
      if (payment.state === 'waits') return tellNoResult(order)
      toast(payment.info)
      return isRefused(payment) ? undefined : finish()
    }
    isOver = true
    const ways = inTokens.value ? 'tokens' : 'money'
    // A sum of 0 is left out: getting this far with it means that the back end's bill named
    // another price.
    const known = { opentype, productId: productid, totalPrice: due.value || undefined }
    // The draft has become an order, so it is forgotten before the payment page replaces this one.
    forget()
    await openPay({ ...order, ...known, ways }, { replace: true })
  }

  /** Makes the order. The same key always gives the same order, however often it is sent. */
  async function make(now: CourseDraft, buys: Thing[]) {
    const fields = {
      midkey: aesEncrypt(now.orderKey),
      addressId: 0 as const,
      couponId: coupon.value?.id ?? 0,
      mark: '' as const,
      useIntegral: 0 as const,
      is_zg: 1 as const,
    }
    const { reply, made } = await withSpinner(send({ fields, storeName: orderTitle(now), buys }))
    // Returns nothing after the message, which keeps `order` from going on to `pay`.
    if (!made) return void toast(infoOf(reply) || '下单失败')
    emit('cartChanged')
    return { ...made, purchase: 'school' as const }
  }

  async function order() {
    // Read once, so the order is made from the very draft that was checked here, even if another
    // one loads during the wait.
    const now = draft.value
    if (!now || isOver) return
    const problem = whyApart(lines.value.map(({ productInfo }) => productInfo))
    if (problem) return toast(problem)
    // The draft may not name what it buys.
    const buys: Thing[] =
      productid && lines.value.length === 1 ? [`school ${productid}`] : thingsIn('school', lines.value)
    const terms = [coupon.value?.id, due.value]
    // `make` is handed over as a function, so that no order is created before `orderOnce` calls
    // for it. `finish` serves courses that turn out to be paid already.
    const made = await orderOnce(buys, () => make(now, buys), { terms, paid: finish })
    if (made) await pay(made)
  }

  return { answer, lines, coupons, coupon, couponId, total, due, inTokens, order }
}
