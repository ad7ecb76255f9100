import { computed } from 'vue'
import { aesEncrypt } from '@/api/cipher'
import { confirmOrder, createOrderNew, getUseCouponOrder, pointsOffer } from '@/api/mall'
import { amountOf } from '@/api/money'
import { type Id, infoOf, isLost } from '@/api/reply'
import { toAddress } from '@/kit/address'
import { ask, toast } from '@/kit/dialogs'
import { wait } from '@/kit/life'
import { pageStack, redirect } from '@/kit/navigation'
import { usePage } from '@/kit/page'
import { useWritingUntilSent } from '@/store/keptWriting'
import { openPay } from '@/store/openPay'
import { useStore } from '@/store/root'
import { withSpinner } from '@/ui/withSpinner'
import { ifKnown, useQuery } from '@/ui/useQuery'
import { useGoingOn } from '@/ui/useGoingOn'
import { useShippingAddress } from '../addresses'
import { orderTitle } from '../orderNames'
import { findPaid, thingsIn } from '../payment'
import { amountDue } from './amounts'
import { takenOff } from './takenOff'
import { type MadeOrder, useDraft } from './useDraft'

/** An order that is about to be made of lines of the cart. What the buyer chooses and writes is kept until then. */
export function useMallOrder() {
  const page = usePage()
  const { ids = '', combinationId, pinkId, secKillId } = page.query
  const isGroup = Number(combinationId) > 0
  /** Group buying and flash sales: their prices take no coupons. */
  const mark = isGroup ? '拼团' : secKillId ? '秒杀' : undefined
  const name = `cart ${ids}`
  const store = useStore()
  const goOn = useGoingOn()

  const shipping = useShippingAddress('mall', name)
  const { writing, open, drop } = useWritingUntilSent<{ mark: string; couponId?: Id; usesPoints: boolean }>()
  open(name, { mark: '', usesPoints: false })

  const { answer, draft, send, forget } = useDraft(`ordered ${ids}`, {
    async load() {
      const reply = await confirmOrder({ cartId: ids })
      // A late row of points would move the remark away under the finger: after a second its room is kept instead.
      await Promise.race([offer.asking, wait(1000)])
      return reply
    },
    create: (fields: Parameters<typeof createOrderNew>[0]) => createOrderNew(fields),
    found: (made, isOther) => (isOther ? review(made) : pay(made)),
  })
  const total = computed(() => draft.value?.priceGroup?.totalPrice)
  const coupons = useQuery(() => takenOff(getUseCouponOrder({ totalPrice: amountOf(total.value) }), []), {
    when: () => draft.value && !mark,
  })
  const offer = useQuery(() => takenOff(pointsOffer({ cart_id: ids }), {}))
  const choices = computed(() => writing.value ?? { mark: '', usesPoints: false })

  const pay = (made: MadeOrder, totalPrice?: number): Promise<void> =>
    goOn(() => {
      forget()
      return openPay({ ...made, purchase: 'mall', totalPrice }, { replace: true })
    })

  /** For an order that may be another one than the member has just agreed to. */
  async function review({ orderId }: MadeOrder) {
    const content = '上次提交时订单可能已经生成，收货地址、优惠券和备注以订单为准，请核对后再支付。'
    await ask({ content, confirmText: '查看订单', showCancel: false })
    return show({ orderId })
  }
  const show = ({ orderId }: Pick<MadeOrder, 'orderId'>) =>
    goOn(() => {
      forget()
      return redirect(toAddress('/packageB/order/detail', { id: orderId }))
    })

  const address = computed(() => ifKnown(shipping.address.now) || undefined)
  const coupon = computed(() => ifKnown(coupons.now, []).find(({ id }) => id === choices.value.couponId))
  const points = computed(() => ifKnown(offer.now, {}))
  const usesPoints = computed(() => choices.value.usesPoints && amountOf(points.value.score_on) !== 0)
  const due = computed(() =>
    amountDue(
      {
        total: total.value,
        postage: draft.value?.priceGroup?.storePostage,
        coupon: coupon.value,
        deduction: usesPoints.value ? points.value.cash : 0,
      },
      0.01,
    ),
  )

  let isOrdered = false
  /** What the member had chosen when an answer got lost: the order may have been made with it. */
  let unanswered: string | undefined
  /** Makes the order. After a lost answer the same key is sent again, and gives the same order. */
  async function order() {
    if (!draft.value || isOrdered) return
    const buys = thingsIn('mall', draft.value.cartInfo ?? [])
    const paid = await findPaid(buys)
    if (paid !== 'none') return paid && show(paid)
    const chosen = {
      addressId: address.value?.id,
      couponId: coupon.value?.id ?? 0,
      mark: choices.value.mark,
      score_num: usesPoints.value ? amountOf(points.value.score) : 0,
    }
    const asked = JSON.stringify([chosen, address.value])
    const fields = {
      midkey: aesEncrypt(draft.value.orderKey),
      ...chosen,
      useIntegral: 0 as const,
      is_zg: 0 as const,
      ...(isGroup ? { combinationId, pinkId } : secKillId && { seckill_id: secKillId }),
    }
    const { reply, made } = await withSpinner(send({ fields, storeName: orderTitle(draft.value), buys }))
    if (isLost(reply)) unanswered ??= asked
    if (!made) return toast(infoOf(reply) || '下单失败')
    isOrdered = true
    // What the member has agreed to: without what is dropped now, such as the coupon, it would be more.
    const agreed = due.value
    drop(name)
    shipping.drop()
    store.cartChanged()
    // Whoever has gone back would only see that the cart is empty.
    if (!pageStack.value.includes(page)) return toast('订单已提交，请到“我的订单”中支付')
    return unanswered && unanswered !== asked ? review(made) : pay(made, agreed)
  }

  return {
    answer,
    shipping,
    coupons,
    coupon,
    offer,
    points,
    choices,
    due,
    needs: mark ? [shipping.address, offer] : [shipping.address, offer, coupons],
    order,
    mark,
  }
}
